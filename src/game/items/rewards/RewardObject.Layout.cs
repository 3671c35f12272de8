namespace Game.Rewards;

public sealed partial class RewardObject
{
    public static RewardObject Create(RewardVariant variant) => variant switch
    {
        RewardVariant.ResultScreen => Tile(150),
        RewardVariant.ClaimableOfferCard => Tile(164),
        RewardVariant.ClaimableOfferPanel => Tile(260),
        RewardVariant.ClaimableOfferPanelSmall => Tile(180),
        RewardVariant.Reward => Chip(66),
        RewardVariant.ExpSmall or RewardVariant.MatchHistory => Chip(68),
        RewardVariant.TrophyRoad => Plain(196),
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

    static RewardObject Plain(float size)
    {
        var picture = Build.Picture(new SceneObject("Maker"), "default", size);
        return Make(picture, picture, Build.Text(picture.Object, "", TextStyles.Black(size / 4).Outlined()).At(0, 0, size, size / 4, Alignment.LowerCenter));
    }

    static RewardObject Make(Component place, Image picture, Label amount)
    {
        place.Transform.SetParent(null, keepPlace: false);
        return place.Object.Add<RewardObject>(reward => (reward.Image, reward.Text) = (picture, amount));
    }
}
