using Autofac;
using Autofac.Builder;

namespace Engine;

/// <summary>The usual ways to register a service, hooks included.</summary>
public static class Registration
{
    /// <summary>One object for the scope, made at first use, known by its own type and all its interfaces.</summary>
    public static IRegistrationBuilder<T, ConcreteReflectionActivatorData, SingleRegistrationStyle> Single<T>(this ContainerBuilder builder)
        where T : notnull => builder.RegisterType<T>().AsSelf().AsImplementedInterfaces().SingleInstance();

    /// <summary>A ready object, which the scope does not own.</summary>
    public static IRegistrationBuilder<T, SimpleActivatorData, SingleRegistrationStyle> Ready<T>(this ContainerBuilder builder, T instance)
        where T : class => builder.RegisterInstance(instance).AsSelf().AsImplementedInterfaces().ExternallyOwned();
}
