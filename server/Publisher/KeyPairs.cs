using System.Security.Cryptography;

namespace VexorServer.Publisher;

/// <summary>Keys of which clients get only the public halves. They are made on the machine that uses them.</summary>
static class KeyPairs
{
    const int Bits = 2048;

    static readonly string[] names = ["passwords", "updates"];

    /// <summary>What is there already stays.</summary>
    public static void Make(string privateFolder, string publicFolder)
    {
        Directory.CreateDirectory(privateFolder);
        Directory.CreateDirectory(publicFolder);
        foreach (var name in names)
        {
            using var key = RSA.Create(Bits);
            var file = Path.Combine(privateFolder, name + ".pem");
            if (File.Exists(file))
                key.ImportFromPem(File.ReadAllText(file));
            else
                Write(file, key.ExportPkcs8PrivateKeyPem());
            File.WriteAllText(Path.Combine(publicFolder, name + ".pem"), key.ExportSubjectPublicKeyInfoPem());
        }
    }

    static void Write(string path, string pem)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new StreamWriter(path, options);
        file.Write(pem);
    }
}
