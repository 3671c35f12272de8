namespace Game.Session;

public interface ILoadingBarView
{
    bool IsVisible { get; }

    void SetProgressTextFormatter(Func<int, string> formatProgressText);

    /// <summary>The bar stays at the percentage that it shows.</summary>
    void KillProgressTween();

    void ResetLoadingBar();

    void HideImmediately();

    Task FadeOutLoadingBarAsync(float duration);

    /// <summary>Moves the bar while some work runs; ends when both have ended, with the work's result.</summary>
    Task<T> PlaySectionAsync<T>(int from, int to, float minDuration, Task<T> milestone, CancellationToken token);

    /// <summary>The same, but goes on without the work after <paramref name="cap"/>.</summary>
    Task PlaySectionAsync(int from, int to, float minDuration, Task milestone, TimeSpan cap, CancellationToken token);

    Task AnimateSectionAsync(int from, int to, float duration, CancellationToken token);
}

/// <summary>The bar at the foot of the splash. It tells which section of the start runs, not how much work is left.</summary>
public sealed partial class LoadingBarView : Component, ILoadingBarView
{
    Func<int, string> formatProgressText = percent => $"{percent}%";

    public bool IsVisible { get; private set; } = true;

    public void SetProgressTextFormatter(Func<int, string> format) => formatProgressText = format;

    public void KillProgressTween() => Tween.StopAll(this);

    public void ResetLoadingBar()
    {
        SetVisible(true);
        SetLoadingProgress(0);
    }

    public void HideImmediately() => SetVisible(false);

    public Task FadeOutLoadingBarAsync(float duration) =>
        loadingBar.FadeTo(0, duration, new TweenOptions { Completed = () => SetVisible(false) }).End();

    public async Task<T> PlaySectionAsync<T>(int from, int to, float minDuration, Task<T> milestone, CancellationToken token)
    {
        var animation = AnimateSectionAsync(from, to, minDuration, token);
        var result = await milestone.WaitAsync(token);
        await animation;
        return result;
    }

    public async Task PlaySectionAsync(int from, int to, float minDuration, Task milestone, TimeSpan cap, CancellationToken token)
    {
        var animation = AnimateSectionAsync(from, to, minDuration, token);
        try
        {
            await milestone.WaitAsync(cap, Clock.Game, token);
        }
        catch (TimeoutException) when (!milestone.IsCompleted)
        {
            // The work goes on by itself.
        }

        await animation;
    }

    public Task AnimateSectionAsync(int from, int to, float duration, CancellationToken token) =>
        Tween.Count(from, to, duration, SetLoadingProgress, new TweenOptions { Ease = Ease.Linear, Target = this }).End().WaitAsync(token);

    void SetVisible(bool visible)
    {
        Tween.StopAll(loadingBar);
        loadingBar.Alpha = visible ? 1 : 0;
        IsVisible = visible;
        // While the back end keeps everyone waiting, this shows that the app has not stopped.
        Tween.StopAll(light);
        light.Alpha = 0;
        if (visible)
            light.FadeTo(0.7f, 0.6f, new TweenOptions { Ease = Ease.InOutSine, Loops = -1, LoopKind = LoopKind.BackAndForth });
    }

    void SetLoadingProgress(int percent)
    {
        progressBarRect.SetSize(Axis.Horizontal, xMinSize + Math.Clamp(percent / 100f, 0, 1) * (xMaxSize - xMinSize));
        loadingText.Text = formatProgressText(percent);
    }
}
