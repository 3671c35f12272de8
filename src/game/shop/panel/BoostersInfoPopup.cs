/*
 * Opens a popup about the boosters when OpenBoostersInfo is raised. ShowAsync asks for the
 * boosters, then for all their pictures at once, and fills the rows before it opens.
 */
namespace Game.Shop;

/// <summary>Tells what each booster does.</summary>
public readonly record struct OpenBoostersInfo(PushMode PushMode) : IScreenSort;

public sealed partial class BoostersInfoPopup : GenericPopup
{
    [Inject] readonly IBoostersInfoService boosters = null!;
    [Inject] readonly IIconsService icons = null!;

    readonly PlayerCall call = new();

    public override string BusinessName => "BoostersInfo";

    protected override void OnReady() => this.Listen<OpenBoostersInfo>(message => ShowAsync(message.PushMode).Forget());

    // It opens when everything stands in it.
    async Task ShowAsync(PushMode mode)
    {
        var answer = await call.Ask(async limit =>
        {
            var known = await boosters.GetAsync(limit);
            // No boosters gives null data, so the check below stops just as it does for an answer
            // without data. WhenAll keeps the order of the boosters.
            return new Response<(BoosterInfoModel, Sprite?)[]>(known.Count == 0 ? null : await Task.WhenAll(known.Select(async booster =>
                (booster, await icons.GetSpriteAsync(booster.Image, BusinessName, FallbackCategory.Boosters, limit)))));
        }, Object.Destroyed);
        if (answer.Data is not { } rows)
            return;
        Fill(rows);
        await OpenAsync(mode);
    }
}
