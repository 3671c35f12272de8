namespace Game.Tutorial;

/// <summary>The things of the home screen's header that tutorials point at.</summary>
internal static class HomeHeader
{
    public static SceneObject Object => Marquee.Object;

    public static Counter Cash => Marquee.Cash;

    public static Button Bag => Marquee.Bag;

    static Marquee Marquee => Scene.FindFirst<MenuRotator>()!.Object.InChildren<Marquee>()!;
}
