namespace FenloLib;

/// <summary>Starts the hosted services with the first scene, and announces when the app regains the focus.</summary>
public sealed class FenloLibManager : Component
{
    /// <summary>The app was started for those who test it: it has their tools.</summary>
    public static bool IsTestMode { get; set; }

    protected override void OnCreate()
    {
        Application.FrameRate = 60;
        Object.Add<PhoneKeyboard>();
        Debug.Log("Starting the hosted services");
        HostedServicesCore.Instance.InitializeAsync().Forget();
    }

    protected override void OnFocus(bool gained)
    {
        if (gained)
            Mediator.Raise(new OnFocusEvent());
    }
}
