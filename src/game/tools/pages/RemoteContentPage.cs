/*
 * Lists the files of the remote catalogue and loads each one to show it, pictures as images and
 * the rest as text. Every handle goes through Hold into the held list, and LetGo disposes them all
 * when the page is built again or left.
 */
namespace Game.Tools;

/// <summary>All remote content, as the app has it.</summary>
sealed class RemoteContentPage(IResourceManager resources, RemoteAssetBackend backend) : IDebugPage
{
    const float Height = 320;

    readonly List<IDisposable> held = [];

    public string Title => "Remote content";

    public void Build(DebugPageView view)
    {
        LetGo();
        view.AddText("Version: ", backend.Catalogue.Version);
        view.AddButton("Look for updates", () => UpdateAsync().Forget());
        foreach (var file in backend.Catalogue.Files)
        {
            view.AddText("", $"{file.Key}, {file.Size} bytes");
            // The extension decides how a file is loaded: exactly .png or .jpg as a texture, all
            // else as a string.
            if (Path.GetExtension(file.Key) is ".png" or ".jpg")
                ShowPictureAsync(file.Key, view.AddSpace(Height)).Forget();
            else
                ShowTextAsync(file.Key, view.AddText("", "...")).Forget();
        }

        async Task UpdateAsync()
        {
            await resources.TryUpdateCatalogsAsync();
            // The wait may outlast the page: Rebuild then remakes the page shown by now, or does
            // nothing on the start page.
            view.Rebuild();
        }
    }

    public void OnClose() => LetGo();

    async Task ShowPictureAsync(string key, SceneObject place)
    {
        var handle = Hold<Texture>(key);
        // The height is fixed and the width follows the picture's shape: 800 by 400 is drawn 640
        // by 320.
        if (await handle.LoadAsync(place.Destroyed) is { } texture)
            Ui.Build.Group(place, key).Object.Add<Image>(image => image.Texture = texture).At(0, 0, Height * texture.Width / texture.Height, Height, Alignment.MiddleCenter);
    }

    async Task ShowTextAsync(string key, Label label)
    {
        var handle = Hold<string>(key);
        var text = await handle.LoadAsync(label.Object.Destroyed);
        // Without a text the load's error takes its place, so the "..." does not stay.
        label.Text = text ?? handle.Error?.Message ?? "";
    }

    IResourceHandle<T> Hold<T>(string key)
        where T : class
    {
        var handle = resources.GetAssetHandle<T>(new(key));
        held.Add(handle);
        return handle;
    }

    void LetGo()
    {
        held.ForEach(handle => handle.Dispose());
        held.Clear();
        resources.CleanupReleased();
    }
}
