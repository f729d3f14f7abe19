using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace ZResource;

/// <summary>Tells whether something was signed by the publisher, whose public key comes with the program.</summary>
public static class SignatureHelper
{
    const string KeyName = "0414088457";
    const string SignatureStart = "&signature=";

    /// <summary>Seconds that a launch command stays good, on either side of its time.</summary>
    const long TimeWindow = 240;

    /// <summary>Hosts without built-in resources put their own key here.</summary>
    internal static Func<Stream?> OpenKey { get; set; } = () =>
        // A build for the server of its own machine has the key of that.
        Path.Combine(AppContext.BaseDirectory, "keys", "updates.pem") is var own && File.Exists(own) ? File.OpenRead(own)
        : BuiltIn.Load<LoadedText>(KeyName) is { } text ? new MemoryStream(text.Bytes) : null;

    /// <summary>
    /// Accepts the address that opened the program only with a time close to now and a signature at its end. What stands
    /// behind the signature is not covered by it.
    /// </summary>
    public static bool VerifyLaunchCommand(string launchCommand) => VerifyLaunchCommand(launchCommand, DateTimeOffset.UtcNow.ToUnixTimeSeconds());

    internal static bool VerifyLaunchCommand(string launchCommand, long now)
    {
        if (!Uri.TryCreate(launchCommand, UriKind.Absolute, out var address))
            return false;
        var hasTime = false;
        foreach (var part in address.Query.TrimStart('?').Split('&'))
        {
            if (!part.StartsWith("time=", StringComparison.OrdinalIgnoreCase)
                || !long.TryParse(Uri.UnescapeDataString(part[5..]), NumberStyles.Integer, CultureInfo.InvariantCulture, out var time))
                continue;
            if (time < now - TimeWindow || time > now + TimeWindow)
            {
                ZDebug.LogError("[SignatureHelper]VerifyLaunchCommand - Invalid timestamp");
                return false;
            }
            hasTime = true;
        }
        if (!hasTime)
        {
            ZDebug.LogError("[SignatureHelper]VerifyLaunchCommand - NO timestamp");
            return false;
        }
        if (launchCommand.Split(SignatureStart) is not [var signed, var encoded])
        {
            ZDebug.LogError("[SignatureHelper]VerifyLaunchCommand - NO Signature");
            return false;
        }
        var signature = new byte[encoded.Length];
        using var key = ReadKey();
        return key != null && Convert.TryFromBase64String(Uri.UnescapeDataString(encoded), signature, out var length)
            && key.VerifyData(Encoding.UTF8.GetBytes(signed), signature.AsSpan(0, length), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
    }

    /// <summary>Reads a public key from its PEM text; null when it is none.</summary>
    public static RSA? CreateRSAProvider(Stream pem)
    {
        var key = RSA.Create();
        try
        {
            key.ImportFromPem(new StreamReader(pem).ReadToEnd());
            return key;
        }
        catch (Exception e) when (e is ArgumentException or CryptographicException)
        {
            key.Dispose();
            return null;
        }
    }

    public static bool CompareByteArrays(byte[] a, byte[] b) => a.AsSpan().SequenceEqual(b);

    internal static RSA? ReadKey()
    {
        using var text = OpenKey();
        return text == null ? null : CreateRSAProvider(text);
    }
}
