using Autofac;

namespace Game.Ui;

/// <summary>The screen stack, the standard dialogs and the loading spinner, for the whole run.</summary>
public static class UiInstaller
{
    /// <param name="scene">The scene being loaded; the dialogs will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<NavigationManager>();
        builder.Single<MenuRotatorController>();
        builder.Ready(Add(InfoPanelView.Create()));
        builder.Ready(Add(QuestionPanelView.Create()));
        builder.Ready(Add(ConfirmationPanelView.Create()));
        // Listens to the message bus before anybody asks for it.
        builder.Single<PopupController>().AutoActivate();
        Add(LoadingSpinner.Create());

        T Add<T>(T popup)
            where T : GenericPopup
        {
            scene.Add(popup.Object);
            return popup;
        }
    }
}
