using Engine;

/// <summary>A screen to draw: its name, and for each of its states what to put on an empty canvas.</summary>
sealed record Page(string Name, params (string State, Action<SceneObject> Build)[] States);
