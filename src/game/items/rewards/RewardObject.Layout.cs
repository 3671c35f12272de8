/*
 * Builds an empty reward in the look that its variant asks for. Create picks one of three shapes,
 * a tile, a chip or a bare picture, with a size in units for the first two. Each shape hands its
 * root, picture and label to Make, which turns them into one RewardObject. Setup or SetupEmpty
 * fills it in later.
 */
namespace Game.Rewards;

public sealed partial class RewardObject
{
    /// <summary>
    /// A value without an arm throws, so a new variant needs its shape here.
    /// </summary>
    public static RewardObject Create(RewardVariant variant) => variant switch
    {
        RewardVariant.ResultScreen => Tile(150),
        RewardVariant.ClaimableOfferCard => Tile(164),
        RewardVariant.ClaimableOfferPanel => Tile(260),
        RewardVariant.ClaimableOfferPanelSmall => Tile(180),
        RewardVariant.Reward => Chip(66),
        RewardVariant.ExpSmall or RewardVariant.MatchHistory => Chip(68),
        RewardVariant.TrophyRoad => Plain(),
        _ => throw new ArgumentOutOfRangeException(nameof(variant), variant, null),
    };

    static RewardObject Tile(float size)
    {
        var tile = Build.RewardTile(new SceneObject("Maker"), "default", "", RewardState.Ready, size);
        return Make(tile, tile.Picture, tile.Amount);
    }

    static RewardObject Chip(float height)
    {
        var chip = Build.Chip(new SceneObject("Maker"), "default", "", height);
        return Make(chip, chip.Picture!, chip.Text);
    }

    // The amount stands over the picture's foot.
    static RewardObject Plain()
    {
        var picture = Build.Picture(new SceneObject("Maker"), "default", 188);
        return Make(picture, picture, Build.Text(picture.Object, "", TextStyles.Black(60).Outlined()).At(0, -28, 200, 60, Alignment.LowerCenter));
    }

    static RewardObject Make(Component place, Image picture, Label amount)
    {
        // Leaves the helper parent under which it was built, so the reward is a root of its own.
        place.Transform.SetParent(null, keepPlace: false);
        return place.Object.Add<RewardObject>(reward => (reward.Image, reward.Text) = (picture, amount));
    }
}
