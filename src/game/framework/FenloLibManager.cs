namespace FenloLib;

/// <summary>Starts the hosted services with the first scene, and announces when the app regains the focus.</summary>
public sealed class FenloLibManager : Component
{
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
