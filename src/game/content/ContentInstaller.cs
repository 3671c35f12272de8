/*
 * Registers with Autofac the services for texts and remote pictures, from the caches and loaders
 * up to the icon services that screens ask.
 */
using Autofac;

namespace Game.Content;

/// <summary>Texts and remote pictures.</summary>
public static class ContentInstaller
{
    public static void Install(ContainerBuilder builder)
    {
        builder.Single<LocalizationService>();
        builder.Single<TranslationsResource>();
        builder.Single<TranslationsCache>();
        builder.Single<TranslationsLoader>();

        builder.Single<RemoteAssetBackend>();
        builder.Single<ResourceManager>();

        builder.Single<PersistentImageCache>();
        builder.Single<TextureDownloader>();
        builder.Single<WebImagesService>();
        builder.Single<PopupAssetKeyPostfixMapper>();
        builder.Single<AssetUrlResolver>();
        // Autofac runs this when the defaults are first needed, so a missing file fails there and
        // not in Install. The instance is shared, so a change of Mode or ForceNullSprites reaches
        // both icon services.
        builder.Register(_ => PictureDefaults.Load()).SingleInstance();
        builder.RegisterType<RewardIconsService>().As<IRewardIconsService, IOnInitialise>().SingleInstance();
        builder.RegisterType<IconsService>().As<IIconsService>().SingleInstance();
    }
}
