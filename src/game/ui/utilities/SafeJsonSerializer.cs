using Newtonsoft.Json;

namespace Game.Ui;

/// <summary>JSON from and to places where a broken text is nothing unusual. Nothing is thrown or logged.</summary>
public static class SafeJsonSerializer
{
    /// <summary>A success may still give null: that is what the text "null" says.</summary>
    public static bool TryDeserialize<T>(string? json, out T? result, JsonSerializerSettings? settings = null)
    {
        try
        {
            result = JsonConvert.DeserializeObject<T>(json!, settings);
            return true;
        }
        catch (Exception)
        {
            result = default;
            return false;
        }
    }

    public static bool TrySerialize<T>(T value, out string? json, JsonSerializerSettings? settings = null)
    {
        try
        {
            json = JsonConvert.SerializeObject(value, settings);
            return true;
        }
        catch (Exception)
        {
            json = null;
            return false;
        }
    }
}
