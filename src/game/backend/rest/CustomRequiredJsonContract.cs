using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Game.Backend;

/// <summary>Makes the JSON reader insist on every member of the records marked with <see cref="AllRequiredAttribute"/>.</summary>
public sealed class CustomRequiredJsonContract : DefaultContractResolver
{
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
