namespace Game.Profile;

/// <summary>Asks the back end once, at start, where the legal pages are.</summary>
public sealed class LinksPopulator(IPublicResource resource, IGameLinksInternal links) : IOnStart
{
    public void Start() => PopulateAsync().Forget();

    async Task PopulateAsync()
    {
        links.SetUpdating(true);
        try
        {
            var response = await resource.GetLinks();
            if (response is { Success: true, Data: { } fetched })
                links.ApplyNewData(fetched);
        }
        finally
        {
            links.SetUpdating(false);
        }
    }
}
