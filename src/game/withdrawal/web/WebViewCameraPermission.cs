namespace Game.Web;

/// <summary>Whoever shows a page that takes pictures asks for the camera first.</summary>
public static class WebViewCameraPermission
{
    const string AndroidCameraPermission = "android.permission.CAMERA";

    public static Task<RuntimePermission.Status> RequestAsync() => RuntimePermission.RequestAsync(AndroidCameraPermission);
}
