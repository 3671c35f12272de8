/*
 * Gives the tests a popup of any kind and floor that writes its life into Events, so that they can
 * compare the order of filling, opening and closing.
 */
namespace Game.Tests.Ui;

/// <summary>Opens every plain popup of the scene.</summary>
public readonly record struct OpenPlain(PushMode PushMode, Action Filling) : IScreenSort;

/// <summary>A popup of any kind that remembers its events.</summary>
public sealed class PlainPopup : GenericPopup
{
    /// <summary>
    /// Set only after New has returned. Until then Floor gives the enum's default.
    /// </summary>
    Floor floor;

    public override string BusinessName => "Plain";

    public override Floor Floor => floor;

    public List<string> Events { get; } = [];

    public static PlainPopup Build(PopupKind kind, Floor floor = Floor.Home)
    {
        var popup = New<PlainPopup>(kind);
        popup.floor = floor;
        popup.OnBeforeOpen += () => popup.Events.Add("before open");
        popup.OnAfterOpen += () => popup.Events.Add("after open");
        popup.OnBeforeClose += () => popup.Events.Add("before close");
        popup.OnAfterClose += () => popup.Events.Add("after close");
        return popup;
    }

    /// <summary>
    /// The entry is written before Filling runs, so whatever Filling causes is listed after it.
    /// </summary>
    protected override void OnReady() => OpenOn<OpenPlain>(message =>
    {
        Events.Add("filled");
        message.Filling();
    });
}
