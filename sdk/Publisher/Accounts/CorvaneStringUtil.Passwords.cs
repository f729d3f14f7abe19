using System.Security.Cryptography;
using System.Text;

namespace COM.Corvane.PC;

partial class CorvaneStringUtil
{
    const int Padding = 11;

    /// <summary>The account server's; null in a build without one.</summary>
    internal static string? PasswordKey { get; set; } = ReadPasswordKey();

    /// <summary>Empty when there is no way to encrypt: then nothing may be sent.</summary>
    public static string EncryptPassword(string plainText)
    {
        try
        {
            using var key = ReadPublicKeyFromPem(PasswordKey ?? throw new CryptographicException("There is no key for passwords."));
            return Convert.ToBase64String([.. Encoding.UTF8.GetBytes(plainText).Chunk(key.KeySize / 8 - Padding).SelectMany(block => key.Encrypt(block, RSAEncryptionPadding.Pkcs1))]);
        }
        catch (Exception e) when (e is CryptographicException or ArgumentException)
        {
            CorvaneDeviceUtil.LogError("RSA 加密失败: " + e.Message);
            return "";
        }
    }

    public static RSA ReadPublicKeyFromPem(string pem)
    {
        var key = RSA.Create();
        key.ImportFromPem(pem);
        return key;
    }

    /// <summary>Each build has the public half of a pair that only its server knows whole.</summary>
    static string? ReadPasswordKey()
    {
        var file = Path.Combine(AppContext.BaseDirectory, "keys", "passwords.pem");
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }
}
