/*
 * Appends files to numbered packages and remembers place and size of each in the table of its
 * kind. The Add methods choose table, hash and package; Add checks, aligns and writes, and Package
 * opens files as they are needed. Finish seals the packages, gives them their final names and
 * writes the index, so it comes once, after everything is added.
 */
using System.Security.Cryptography;
using VeltEngine.Files;

namespace VeltContent.Packages;

/// <summary>Fills the package files of one build and writes their index last.</summary>
sealed class PackageWriter(string folder, uint stamp)
{
    // The client opens data files as windows on package 0 and sounds as windows on package 1.
    const int FilesPackage = 0, SoundPackage = 1, FirstBundlePackage = 2;
    const int Alignment = 16;

    readonly List<PackageEntry> data = [], lua = [], sounds = [], bundles = [];
    readonly List<FileStream> packages = [];

    /// <summary>A package is closed before it grows beyond this.</summary>
    public long Limit { get; init; } = int.MaxValue;

    public void AddData(string name, ReadOnlySpan<byte> content) => Add(data, name, NameHash.Of(name), FilesPackage, content);

    public void AddLua(string name, ReadOnlySpan<byte> content) => Add(lua, name, NameHash.Of(name), FilesPackage, content);

    public void AddSound(string name, ReadOnlySpan<byte> content) => Add(sounds, name, NameHash.OfLower(name), SoundPackage, content);

    public void AddBundle(string name, uint hash, ReadOnlySpan<byte> content)
    {
        // Bundles go on in the last package opened. The test allows for the largest padding and
        // the closing length; only one step is made, as the next package is still empty.
        var package = Math.Max(packages.Count - 1, FirstBundlePackage);
        if (Package(package).Position + content.Length + Alignment + sizeof(long) > Limit)
            package++;
        Add(bundles, name, hash, package, content);
    }

    void Add(List<PackageEntry> table, string name, uint hash, int package, ReadOnlySpan<byte> content)
    {
        // Hashes must differ within one table only, so a data file and a Lua file may share one.
        if (table.Exists(entry => entry.Name == hash))
            throw new ContentException(name, "its name has the same hash as another file's; rename one of them");
        var file = Package(package);
        // Moves up to the next multiple of 16: at 21 the mask gives 11, which leads to 32.
        file.Position += -file.Position & (Alignment - 1);
        if (file.Position + content.Length + sizeof(long) > Limit)
            throw new ContentException(name, $"it does not fit in {PackageIndex.PackageName(package)} any more");
        table.Add(new(hash, (ushort)package, (int)file.Position, content.Length));
        file.Write(content);
    }

    FileStream Package(int number)
    {
        // Opens the missing numbers in between too, each beginning with the four bytes of the
        // stamp.
        while (packages.Count <= number)
        {
            var file = new FileStream(Path.Combine(folder, PackageIndex.PackageName(packages.Count) + ".part"), FileMode.Create, FileAccess.ReadWrite);
            packages.Add(file);
            file.Write(BitConverter.GetBytes(stamp));
        }
        return packages[number];
    }

    public void Finish()
    {
        // Makes sure that packages 0 to 2 exist, even if nothing was added to them.
        Package(FirstBundlePackage);
        var digests = new List<byte[]>();
        for (var i = 0; i < packages.Count; i++)
        {
            var file = packages[i];
            // The last eight bytes hold the full length, themselves included. They must be written
            // before the digest, which covers the whole file.
            file.Write(BitConverter.GetBytes(file.Position + sizeof(long)));
            file.Position = 0;
            digests.Add(MD5.HashData(file));
            file.Dispose();
            File.Move(file.Name, Path.Combine(folder, PackageIndex.PackageName(i)), true);
        }
        using var index = new MemoryStream();
        new PackageIndex { Stamp = stamp, Digests = digests, Bundles = bundles, Data = data, Lua = lua, Sounds = sounds }.Write(index);
        WholeFile.Write(Path.Combine(folder, PackageIndex.FileName), index.ToArray());
    }
}
