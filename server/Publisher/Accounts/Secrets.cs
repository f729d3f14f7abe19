using System.Security.Cryptography;
using System.Text;

namespace VexorServer.Publisher.Accounts;

static class Secrets
{
    const int SaltBytes = 16, HashBytes = 32, Rounds = 100_000;

    /// <summary>For what people think up: slow to guess, and different for equal passwords.</summary>
    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return Convert.ToHexStringLower(salt) + Convert.ToHexStringLower(Derive(password, salt));
    }

    public static bool Matches(string password, string? hash)
    {
        if (hash?.Length != (SaltBytes + HashBytes) * 2)
            return false;
        var bytes = Convert.FromHexString(hash);
        return CryptographicOperations.FixedTimeEquals(Derive(password, bytes[..SaltBytes]), bytes.AsSpan(SaltBytes));
    }

    public static string NewToken() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    /// <summary>For tokens, which nobody can guess.</summary>
    public static string Digest(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    static byte[] Derive(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, HashBytes);
}
