namespace Game.Platform;

/// <summary>What the phone's owner answered when an app asked for a permission.</summary>
public enum PermissionAnswer
{
    Granted,

    /// <summary>Refused once; the phone would ask again.</summary>
    Denied,

    /// <summary>Refused for good; the phone no longer asks.</summary>
    DeniedPermanently,
}
