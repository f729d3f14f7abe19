using System.Security.Cryptography;
using System.Text;
using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>Encrypts what would let others sign in, with a key that only this user of the machine can read.</summary>
static class ProtectedTexts
{
    const int KeyBytes = 32, NonceBytes = 12, TagBytes = 16;

    static (string Folder, byte[] Key)? known;

    static string KeyFile => Path.Combine(Application.PersistentDataPath, "account.key");

    public static string Protect(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        if (OperatingSystem.IsWindows())
            return Convert.ToBase64String(ProtectedData.Protect(plain, null, DataProtectionScope.CurrentUser));
        var sealedText = new byte[NonceBytes + TagBytes + plain.Length];
        var nonce = sealedText.AsSpan(0, NonceBytes);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(Key(mayMake: true)!, TagBytes);
        aes.Encrypt(nonce, plain, sealedText.AsSpan(NonceBytes + TagBytes), sealedText.AsSpan(NonceBytes, TagBytes));
        return Convert.ToBase64String(sealedText);
    }

    /// <summary>Null for a text that was damaged, or whose key has gone.</summary>
    public static string? Read(string text)
    {
        try
        {
            var bytes = Convert.FromBase64String(text);
            if (OperatingSystem.IsWindows())
                return Encoding.UTF8.GetString(ProtectedData.Unprotect(bytes, null, DataProtectionScope.CurrentUser));
            if (bytes.Length < NonceBytes + TagBytes || Key(mayMake: false) is not { } key)
                return null;
            var plain = new byte[bytes.Length - NonceBytes - TagBytes];
            using var aes = new AesGcm(key, TagBytes);
            aes.Decrypt(bytes.AsSpan(0, NonceBytes), bytes.AsSpan(NonceBytes + TagBytes), bytes.AsSpan(NonceBytes, TagBytes), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is FormatException or CryptographicException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static byte[]? Key(bool mayMake)
    {
        if (known?.Folder == Application.PersistentDataPath)
            return known.Value.Key;
        var key = File.Exists(KeyFile) ? File.ReadAllBytes(KeyFile) : [];
        if (key.Length != KeyBytes)
        {
            if (!mayMake)
                return null;
            key = RandomNumberGenerator.GetBytes(KeyBytes);
            File.Delete(KeyFile);
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var file = new FileStream(KeyFile, options);
            file.Write(key);
        }
        known = (Application.PersistentDataPath, key);
        return key;
    }
}
