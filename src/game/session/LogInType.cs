namespace Game.Session;

/// <summary>The ways of signing in. Facebook and Guest are both nameless to the identity service.</summary>
public enum LogInType
{
    Google,
    Apple,
    Facebook,
    Guest,
}
