/*
 * Makes signed commands and signed resource lists for tests. While an instance lives,
 * SignatureHelper opens the public half of a key made for this process; Dispose puts the earlier
 * opener back. The signing methods are static and use the same key.
 */
using System.Security.Cryptography;
using System.Text;
using ZResource;

namespace Data.Tests;

/// <summary>Signs like the publisher, whose key the program takes for the right one meanwhile.</summary>
sealed class Publisher : IDisposable
{
    static readonly RSA key = RSA.Create(2048);

    public Publisher() => SignatureHelper.OpenKey = () => new MemoryStream(Encoding.ASCII.GetBytes(key.ExportSubjectPublicKeyInfoPem()));

    /// <summary>
    /// Initializers run before the constructor's body, so this still catches the opener that was
    /// there before.
    /// </summary>
    public Func<Stream?> ShippedKey { get; } = SignatureHelper.OpenKey;

    public void Dispose() => SignatureHelper.OpenKey = ShippedKey;

    /// <summary>
    /// The signature covers the command without the signature part. Base64 can hold +, / and =,
    /// hence the escaping.
    /// </summary>
    public static string Sign(string command) => $"{command}&signature={Uri.EscapeDataString(Convert.ToBase64String(Sign(Encoding.UTF8.GetBytes(command))))}";

    static byte[] Sign(byte[] data) => key.SignData(data, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);

    /// <summary>A resource list of format 3 tells base version 1.2.3 (7) and patch version 1.2.4 (8).</summary>
    public static byte[] List(uint version, params (string Path, bool Force, string Listed)[] files)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        var names = new MemoryStream();
        var section = new BinaryWriter(names);
        section.Write("1.2.3");
        section.Write(7);
        section.Write("1.2.4");
        section.Write(8);
        writer.Write(version);
        writer.Write(2);
        // Gives 24: two versions of 1 + 5 bytes, two numbers of 4 bytes, and 4 more.
        writer.Write((uint)names.Length + 4);
        writer.Write(1);
        writer.Write(names.ToArray());
        writer.Write(0);
        writer.Write(2);
        writer.Write(files.Length);
        foreach (var (path, force, listed) in files)
        {
            var bytes = Encoding.ASCII.GetBytes(listed);
            writer.Write(path);
            writer.Write(bytes.Length);
            writer.Write(force);
            writer.Write(MD5.HashData(bytes));
            // Hashes single bytes, leaving out places past the end: of "abcde" it takes "abd".
            writer.Write(MD5.HashData([.. new[] { 0, 1, 3, 7 }.Where(at => at < bytes.Length).Select(at => bytes[at])]));
            writer.Write(new byte[43]);
        }
        return [.. Sign(stream.ToArray()), .. stream.ToArray()];
    }
}
