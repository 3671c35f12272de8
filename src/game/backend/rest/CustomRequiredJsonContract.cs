using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Game.Backend;

/// <summary>Names are in camel case. The JSON reader insists on every member of the records marked with <see cref="AllRequiredAttribute"/>.</summary>
public sealed class CustomRequiredJsonContract : DefaultContractResolver
{
    public CustomRequiredJsonContract() => NamingStrategy = new CamelCaseNamingStrategy();

    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
    {
        var properties = base.CreateProperties(type, memberSerialization);
        if (type.GetCustomAttribute<AllRequiredAttribute>(inherit: true) is null)
            return properties;
        foreach (var property in properties)
            property.Required = Required.Always;
        return properties;
    }
}
