/// <summary>Everything that the gallery draws. A new screen is one more line here.</summary>
static class Pages
{
    public static readonly Page[] All =
    [
        new("controls", ("all", Controls.Build)),
    ];
}
