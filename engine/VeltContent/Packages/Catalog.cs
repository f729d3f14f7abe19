/*
 * Collects the tables that lead from assets to bundles, and Write packs them into one binary
 * block. Each table is preceded by its count and has no name or marker, so a reader depends on
 * exactly this order and these widths.
 */
using System.Text;

namespace VeltContent.Packages;

/// <summary>The content of "catalog.db": where the client finds every address.</summary>
sealed class Catalog
{
    public const string FileName = "catalog.db";

    /// <summary>The client keeps a sprite's name in a text of fixed size.</summary>
    public const int LongestSpriteName = 61;

    public List<(uint Asset, uint Bundle)> Assets { get; } = [];
    public List<(string Address, uint Asset)> Conflicts { get; init; } = [];
    public List<(uint Bundle, List<uint> Needs)> Dependencies { get; } = [];
    public List<(uint Sprite, uint Atlas, string Name)> Sprites { get; } = [];

    public byte[] Write()
    {
        var file = new MemoryStream();
        using var into = new BinaryWriter(file, Encoding.UTF8);
        into.Write(Assets.Count);
        foreach (var (asset, bundle) in Assets)
        {
            into.Write(asset);
            into.Write(bundle);
        }
        into.Write(Conflicts.Count);
        // BinaryWriter puts the length before the address in a form of one or more bytes, unlike
        // the name of a sprite below.
        foreach (var (address, asset) in Conflicts)
        {
            into.Write(address);
            into.Write(asset);
        }
        into.Write(Dependencies.Count);
        foreach (var (bundle, needs) in Dependencies)
        {
            into.Write(bundle);
            into.Write(needs.Count);
            needs.ForEach(into.Write);
        }
        into.Write(0);   // texts of other tools
        into.Write(Sprites.Count);
        foreach (var (sprite, atlas, name) in Sprites)
        {
            var utf8 = Encoding.UTF8.GetBytes(name);
            into.Write(sprite);
            into.Write(atlas);
            // The length counts bytes, not letters, and takes four bytes: "é" as one character
            // gives 2.
            into.Write(utf8.Length);
            into.Write(utf8);
        }
        return file.ToArray();
    }
}
