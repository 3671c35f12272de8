/// <summary>A screen to draw: its name, and for each of its states what to put on an empty canvas.</summary>
sealed record Page(string Name, params (string State, Action<SceneObject> Build)[] States)
{
    public const int FramesToRest = 180;

    /// <summary>For screens with a story before them; of all states.</summary>
    public int Frames { get; init; } = FramesToRest;

    public static void Show(string name, Action<SceneObject> build)
    {
        Scene.Define(name, scene =>
        {
            var canvas = new SceneObject(name);
            canvas.Add<Canvas>();
            build(canvas);
            scene.Add(canvas);
        });
        Scene.LoadAsync(name).Forget();
    }
}
