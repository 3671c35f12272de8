/// <summary>
/// Adds a maintenance panel to the page's scene and then raises the message that opens it, both
/// posted because a page joins its scene only after it is built.
/// </summary>
static class Maintenance
{
    /// <summary>
    /// The end is at 18:00 of the current day, so the text can change with the day of the run.
    /// </summary>
    public static void WithAnEnd(SceneObject page) => Open(page, new(true, "New machines are moving in.", DateTimeOffset.Now.Date.AddHours(18)));

    public static void Short(SceneObject page) => Open(page, new(true, null, null));

    static void Open(SceneObject page, MaintenanceModel model) => Loop.Post(() =>
    {
        page.Scene!.Add(MaintenancePanel.Create().Object);
        Mediator.Raise(new OpenMaintenance(model));
    });
}
