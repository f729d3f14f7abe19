using System.Security.Cryptography;
using System.Text;

namespace VexorServer.Publisher;

/// <summary>Tells a client how to run. It is good for some minutes.</summary>
static class LaunchLink
{
    public static string Sign(string parameters, string privateKey)
    {
        using var key = RSA.Create();
        key.ImportFromPem(privateKey);
        var link = $"vexor://args?{parameters}&time={DateTimeOffset.UtcNow.ToUnixTimeSeconds()}";
        var signature = key.SignData(Encoding.UTF8.GetBytes(link), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        return $"{link}&signature={Uri.EscapeDataString(Convert.ToBase64String(signature))}";
    }
}
