using Autofac;

namespace Game.Withdrawals;

/// <summary>Taking cash out.</summary>
public static class WithdrawalInstaller
{
    /// <param name="scene">The scene being loaded; the panel will stand in it.</param>
    public static void Install(ContainerBuilder builder, Scene scene)
    {
        builder.Single<WithdrawalResource>();
        builder.Single<WithdrawalFlowService>();
        scene.Add(WithdrawalPanel.Create().Object);
    }
}
