using System.Security.Cryptography;
using System.Text;

namespace VexorServer.Publisher.Accounts;

/// <summary>Reads the passwords that clients encrypt with its public half.</summary>
sealed class PasswordKey
{
    const int Bits = 2048;

    readonly Lazy<RSA> key;

    /// <param name="file">null for a key that goes with the server</param>
    public PasswordKey(string? file) => key = new(() =>
    {
        var rsa = RSA.Create(Bits);
        if (file != null)
            rsa.ImportFromPem(File.ReadAllText(file));
        return rsa;
    });

    public string PublicHalf => key.Value.ExportSubjectPublicKeyInfoPem();

    /// <summary>Null for what was encrypted for another server.</summary>
    public string? Read(string? encrypted)
    {
        try
        {
            lock (key)
                return Encoding.UTF8.GetString([.. Convert.FromBase64String(encrypted ?? "").Chunk(Bits / 8).SelectMany(block => key.Value.Decrypt(block, RSAEncryptionPadding.Pkcs1))]);
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            return null;
        }
    }
}
