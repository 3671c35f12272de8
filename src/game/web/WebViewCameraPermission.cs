namespace Game.Web;

/// <summary>Whoever opens a page that takes pictures asks for the camera first. The leave holds for that page alone.</summary>
public static class WebViewCameraPermission
{
    const string AndroidCameraPermission = "android.permission.CAMERA";

    static bool isGranted;

    public static async Task<RuntimePermission.Status> RequestAsync()
    {
        var status = await RuntimePermission.RequestAsync(AndroidCameraPermission);
        isGranted = status == RuntimePermission.Status.Granted;
        return status;
    }

    internal static bool TakeLeave() => (isGranted, isGranted = false).Item1;
}
