namespace Game.Backend;

public interface IAccountSuspender
{
    /// <summary>Ends when the player knows that the account is suspended and the log-out has been asked for.</summary>
    Task Suspend(ErrorsDetails? details);
}
