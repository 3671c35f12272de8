/*
 * Builds the large and the small machine card in code and offers each as a template. Both go
 * through the same steps: New makes the root, then name, hero picture, prize, facts and play
 * button are added, which sets the fields that SetupDummy and LoadHeroImage write to later.
 * ApplyPresentation comes after the texts are in, because it measures the rows that hold them.
 */
namespace Game.MainMenu.Arena;

public sealed partial class MachineDummyView
{
    public static readonly Template<MachineDummyView> Large = new("Machine", CreateLarge), Small = new("Small machine", CreateSmall);

    CanvasGroup touches = null!;
    Image back = null!, heroImage = null!, costImage = null!;
    SceneObject imgSpinner = null!, gemsSign = null!;
    Label machineName = null!, winAmountText = null!, playText = null!, playCost = null!, grabsText = null!, timeText = null!, expText = null!;
    LayoutGroup prize = null!, call = null!;
    bool isSmall;

    static MachineDummyView CreateLarge()
    {
        var card = New("Machine", 816, 1130);
        card.machineName = NameOf(card, 66).Fill(28, 26, 28, 1008);
        card.AddHero(28, 134, 28, 396, 220);
        var info = Build.IconButton(card.Object, "i-info", Tone.Blue).At(46, 154, Alignment.UpperRight);
        info.Clicked += card.OpenPointsInfo;
        card.AddPrize(190, 170).Fill(28, 610, 28, 330);
        card.AddFacts().Fill(28, 822, 28, 240);
        card.AddPlay(46, 56, 92, hasWord: true).Fill(34, 930, 34, 44);
        return card;
    }

    // What it leaves out of the large one is filled all the same, unseen.
    static MachineDummyView CreateSmall()
    {
        var card = New("Small machine", 492, 590);
        card.isSmall = true;
        card.machineName = NameOf(card, 42).Fill(20, 18, 20, 516);
        card.AddHero(20, 84, 20, 180, 130);
        // The gem gets size 0 because ApplyPresentation keeps it hidden on a small card.
        card.AddPrize(118, 0).Fill(20, 313, 20, 159);
        // Built and then hidden, since SetupDummy writes grabsText, timeText and expText on small
        // cards too and would meet null.
        card.AddFacts().Object.IsActive = false;
        card.AddPlay(34, 46, 70, hasWord: false).Fill(24, 454, 24, 32);
        return card;
    }

    static MachineDummyView New(string name, float width, float height)
    {
        var card = new SceneObject(name).Add<MachineDummyView>().Sized(width, height);
        card.touches = card.Object.Add<CanvasGroup>();
        card.back = card.Object.Add<Image>();
        return card;
    }

    static Label NameOf(MachineDummyView card, float size) => Build.Text(card.Object, "", TextStyles.Black(size).Outlined());

    void AddHero(float left, float top, float right, float bottom, float spinner)
    {
        var well = Build.Box(Object, Boxes.Well(44), "Well").Fill(left, top, right, bottom);
        imgSpinner = Build.Spinner(well.Object, spinner).At(0, 0, Alignment.MiddleCenter).Object;
        heroImage = Build.Group(Object, "Hero").Object.Add<Image>().Fill(left, top, right, bottom);
        // Off until LoadHeroImage has a sprite for it; until then the spinner shows in the same
        // rectangle.
        heroImage.Enabled = false;
    }

    Sprite Framed(string key, Sprite picture) =>
        isSmall ? Boxes.Framed(key, picture, 34, 6) : Boxes.Framed(key, picture, 44, Boxes.Line, 5);

    LayoutGroup AddPrize(float size, float sign)
    {
        prize = Build.Row(Object, 8);
        gemsSign = Build.Picture(prize.Object, "gem", sign).Object;
        winAmountText = Build.Text(prize.Object, "", TextStyles.Prize(size));
        return prize;
    }

    LayoutGroup AddFacts()
    {
        var facts = Build.Row(Object, 16);
        grabsText = Build.Chip(facts.Object, "claw", "").Text;
        timeText = Build.Chip(facts.Object, "clock", "").Text;
        expText = Build.Chip(facts.Object, "xp", "").Text;
        return facts;
    }

    Button AddPlay(float corner, float text, float icon, bool hasWord)
    {
        var play = Build.Plastic<Button>(Object, "Play", Tone.Gold, corner);
        // PlayAction is read at the click, so a pooled card can get another action without a new
        // subscription. With none set, the click does nothing.
        play.Clicked += () => PlayAction?.Invoke();
        call = Build.Row(Build.ContentOf(play), 18).Fill();
        playText = Build.Text(call.Object, "", Build.ButtonText(Tone.Gold, 72));
        var line = Build.Box(call.Object, Boxes.Flat(Color.Hex(0xB24A00, 0.44f), 0), "Line").Sized(5, 92);
        // The small card hides the word and the line but still needs playText, which SetupDummy
        // fills.
        playText.Object.IsActive = line.Object.IsActive = hasWord;
        var cost = Build.Row(call.Object, 8);
        cost.Padding = new Padding(hasWord ? 8 : 0, 0, 0, 0);
        costImage = Build.Picture(cost.Object, "cash", icon);
        playCost = Build.Text(cost.Object, "", Build.ButtonText(Tone.Gold, text));
        return play;
    }

    void ApplyPresentation(bool isCash)
    {
        back.Sprite = Boxes.Card(!isCash, isSmall);
        // Switched before the rows are measured, since the gem is part of the prize row.
        gemsSign.IsActive = !isCash && !isSmall;
        ShrinkToFit(prize);
        ShrinkToFit(call);
    }

    // Money is never cut off.
    static void ShrinkToFit(LayoutGroup row)
    {
        // A row 760 wide whose content wants 950 is scaled to 0.8. Content of 500 would give 1.52,
        // which the cap turns into 1, so short texts are not blown up.
        var scale = Math.Min(1, row.Transform.Rect.Width / Layout.PreferredSize(row.Transform).X);
        row.Transform.LocalScale = new(scale, scale, 1);
    }
}
