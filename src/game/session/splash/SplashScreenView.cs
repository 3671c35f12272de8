namespace Game.Session;

public interface ISplashScreenView
{
    void Initialise(ILoadingBarView loadingBarView);

    void ResetLayout();

    void StartBounce();

    /// <summary>Ends with the intro; at once when none was started.</summary>
    Task WaitForBounceAsync();

    /// <summary>The artwork makes room for the sign-in form.</summary>
    void FadeOutContentAsync(float duration);

    Task ShrinkHeroAndHideSectionsAsync(float duration);

    /// <summary>Straight to the layout that belongs to the sign-in form.</summary>
    Task PlayLastStageAsync(float duration);
}

/// <summary>The picture of the splash: logo, claw and slogans, which come in by turns.</summary>
public sealed partial class SplashScreenView : Component, ISplashScreenView
{
    const float popupInDuration = 0.4f, betweenPopUpsDelays = 0.5f;

    ILoadingBarView loadingBarView = null!;
    Task bounceTask = Task.CompletedTask;
    int intro;

    public void Initialise(ILoadingBarView bar) => loadingBarView = bar;

    public void ResetLayout()
    {
        intro++;
        foreach (var section in sections)
            section.ResetProgress();
        loadingBarView.ResetLoadingBar();
    }

    public void StartBounce()
    {
        ResetLayout();
        bounceTask = PlaySectionsInAsync(intro);
    }

    public Task WaitForBounceAsync() => bounceTask;

    public void FadeOutContentAsync(float duration)
    {
        foreach (var section in sections)
            section.SettleAsync(duration).Forget();
    }

    public async Task ShrinkHeroAndHideSectionsAsync(float duration)
    {
        await Task.WhenAll(sections.Select(s => s.HideAsync()));
        logoCanvas.Alpha = 1;
        await Task.WhenAll(
            logoScaler.ScaleTo(logoScale, duration).End(),
            logoHolder.MoveTo(logoPosition, duration, new TweenOptions { Ease = Ease.InOutSine }).End());
    }

    public Task PlayLastStageAsync(float duration)
    {
        loadingBarView.HideImmediately();
        return Task.WhenAll(sections.SelectMany(s => new[] { s.RevealAsync(), s.SettleAsync(duration) }));
    }

    async Task PlaySectionsInAsync(int thisIntro)
    {
        var entered = new List<AnimatedSection>();
        foreach (var section in sections)
        {
            section.RevealAsync().Forget();
            entered.Add(section);
            await Task.WhenAll(entered.Select(s => s.AdvanceAsync(popupInDuration)));
            await Wait.Seconds(betweenPopUpsDelays, Object.Destroyed);
            // A reset starts the artwork anew; the old intro must not move it any further.
            if (thisIntro != intro)
                return;
        }
    }
}
