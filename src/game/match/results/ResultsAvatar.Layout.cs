/*
 * Builds a podium figure: a block with the score, and above it the name, the face and, for a
 * winner, the crown. Everything hangs in the body, which rises when the figure is enabled while
 * the root keeps its place. CreateWinner and CreateLoser differ only in the measures and the tone
 * they pass on.
 */
namespace Game.Match;

public sealed partial class ResultsAvatar
{
    /// <summary>From the foot of a block to the crown.</summary>
    public const float Height = 760;

    /// <summary>Of the block in the middle, and of those beside it.</summary>
    public const float MiddleWidth = 360, SideWidth = 300;

    /// <summary>How much of a block is hidden behind what it stands on.</summary>
    const float Hidden = 140;

    RectTransform body = null!, block = null!;
    /// <summary>
    /// Null for a loser. The rise also goes by this when it decides whether the third place stands
    /// lower.
    /// </summary>
    RectTransform? crown;
    /// <summary>
    /// Where the crown rests, kept because its fall starts by moving it away.
    /// </summary>
    Vector2 crownPlace;
    Face face = null!;
    Label nickname = null!, score = null!;
    TextStyle ownName = null!, otherName = null!;

    public static ResultsAvatar CreateWinner() => Create(Tone.Gold, width: MiddleWidth, height: 272, picture: 290, name: 50, points: 130);

    public static ResultsAvatar CreateLoser() => Create(Tone.Blue, width: SideWidth, height: 260, picture: 212, name: 40, points: 96);

    static ResultsAvatar Create(Tone tone, float width, float height, float picture, float name, float points) => new SceneObject("Result").Add<ResultsAvatar>(avatar =>
    {
        // The tone alone decides this, so a gold block brings the crown with it.
        var isWinner = tone == Tone.Gold;
        avatar.Transform.SizeDelta = new(width, Height);
        avatar.body = Build.Group(avatar.Object, "Body");
        avatar.body.FillParent();
        var place = avatar.body.Object;
        // The block is lowered by its hidden part and made taller by as much, so its top stays at
        // the given height. For a winner that is 272, with the name from 286 to 342, the face from
        // 356 to 646 and the crown up to 750, just within Height.
        var step = Build.Box(place, PodiumLook.Block(tone), "Block").At(0, -Hidden, width, height + Hidden, Alignment.LowerCenter);
        avatar.block = step.Transform;
        avatar.score = Build.Text(step.Object, "", TextStyles.Black(points).Outlined()).At(0, 26, width - 24, points, Alignment.UpperCenter);
        avatar.face = Build.Face(place, "avatar-default", picture, isWinner).At(0, height + 84, Alignment.LowerCenter);
        // Pivoted at its foot, the face is squashed downwards by the crown and does not lift off.
        avatar.face.Transform.SetPivot(new(0.5f, 0), keepPlace: true);
        avatar.cosmeticAvatar = new(avatar.face);
        if (isWinner)
            avatar.crown = Build.Picture(avatar.face.Object, "crown").At(0, picture - 68, 172, 172, Alignment.LowerCenter).Transform;
        avatar.crownPlace = avatar.crown?.AnchoredPosition ?? default;
        (avatar.ownName, avatar.otherName) = (TextStyles.Black(name).Outlined().In(Palette.Sun), TextStyles.Black(name).Outlined());
        avatar.nickname = Build.Text(place, "", avatar.otherName).At(0, height + 14, width, name + 6, Alignment.LowerCenter);
    });

    /// <summary>
    /// Setup puts this on before it looks for a profile, so a player without one keeps it.
    /// </summary>
    void ShowDefaultFace() => face.ShowPlain("avatar-default");
}
