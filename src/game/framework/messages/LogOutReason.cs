/// <summary>
/// Tells, within OpenLogOut, whether the player or an expired session caused the sign-out.
/// </summary>
public enum LogOutReason
{
    UserRequest = 0,
    SessionExpired = 1,
}
