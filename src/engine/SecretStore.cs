using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>Small secrets by key, encrypted in a folder that only this user can read.</summary>
public sealed class SecretStore(string folder)
{
    const int NonceSize = 12, TagSize = 16, KeySize = 32;

    // One for all: two stores may look at one folder.
    static readonly Lock gate = new();
    readonly string keyFile = Path.Combine(folder, "secrets.key");
    readonly string dataFile = Path.Combine(folder, "secrets");

    public string? Get(string key)
    {
        lock (gate)
            return Read().GetValueOrDefault(key);
    }

    /// <summary>Keeps a secret on disk before it returns; null deletes it.</summary>
    public void Set(string key, string? value)
    {
        lock (gate)
        {
            var secrets = Read();
            if (value is null ? !secrets.Remove(key) : secrets.GetValueOrDefault(key) == value)
                return;
            if (value is not null)
                secrets[key] = value;
            try
            {
                Write(secrets);
            }
            catch (Exception failure) when (value is null && failure is IOException or UnauthorizedAccessException)
            {
                // A full disk takes nothing new, but lets go: better all of them than none.
                File.Delete(dataFile);
            }
        }
    }

    Dictionary<string, string> Read()
    {
        if (!File.Exists(dataFile))
            return [];
        try
        {
            ReadOnlySpan<byte> data = File.ReadAllBytes(dataFile);
            using var cipher = new AesGcm(File.ReadAllBytes(keyFile), TagSize);
            var plain = new byte[data.Length - NonceSize - TagSize];
            cipher.Decrypt(data[..NonceSize], data[(NonceSize + TagSize)..], data.Slice(NonceSize, TagSize), plain);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(plain) ?? [];
        }
        catch (Exception failure) when (failure is CryptographicException or FileNotFoundException or UnauthorizedAccessException or OverflowException or ArgumentException or JsonException)
        {
            // Without its key, with changed bytes or as another user's, the content is lost for good: the player signs in again.
            EngineLog.Write(LogType.Error, $"The stored secrets cannot be read and count as empty: {failure.Message}");
            return [];
        }
    }

    void Write(Dictionary<string, string> secrets)
    {
        var plain = JsonSerializer.SerializeToUtf8Bytes(secrets);
        var data = new byte[NonceSize + TagSize + plain.Length];
        var nonce = data.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using (var cipher = new AesGcm(Key(), TagSize))
            cipher.Encrypt(nonce, plain, data.AsSpan(NonceSize + TagSize), data.AsSpan(NonceSize, TagSize));
        Files.WriteWhole(dataFile, data, ownerOnly: true);
    }

    byte[] Key()
    {
        try
        {
            if (File.Exists(keyFile) && File.ReadAllBytes(keyFile) is { Length: KeySize } known)
                return known;
        }
        catch (UnauthorizedAccessException)
        {
            // Another user's: what it locks cannot be read either.
        }

        var key = RandomNumberGenerator.GetBytes(KeySize);
        Files.WriteWhole(keyFile, key, ownerOnly: true);
        return key;
    }
}
