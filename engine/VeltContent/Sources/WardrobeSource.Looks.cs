/*
 * Makes the bytes of two assets that lie beside the table of names. Fits writes how worn things
 * are placed on bodies, as indexes into one list of vectors that follows the entries. Tones writes
 * the average colours of parts and of their dyed areas, which Means takes from the pictures texel
 * by texel. Build in the other half of the class calls both, and both work on the settings read
 * there.
 */
using System.Text;
using VeltEngine;
using VeltEngine.Files;

namespace VeltContent.Sources;

// Two more files beside that with the names: how things sit on different bodies, and the colours that parts come in.
partial class WardrobeSource
{
    const string Adapters = "modeladapterconfig", EquipColors = "modelequipcolorconfig";
    const int Dyes = 4;

    /// <summary>
    /// Swaps the last piece of the address: a/b/names gives a/b/ and the new name. Without a slash
    /// LastIndexOf gives -1, and the name stands alone.
    /// </summary>
    string Beside(string name) => Address[..(Address.LastIndexOf('/') + 1)] + name;

    byte[] Fits()
    {
        var file = new MemoryStream();
        using var into = new BinaryWriter(file);
        // One collector for all fits, as the indexes written below count within its shared list.
        // The list is written after the last entry, when no call can add to it any more.
        var vectors = new ModelAdapterConfigTranslation();
        into.Write(settings.Fits.Count);
        foreach (var (worn, fit) in settings.Fits)
        {
            into.Write(NameHash.Of(worn));
            Write(fit);
            // Without values for men, the general ones are written a second time, so an entry has
            // both places in any case.
            Write(fit.Men ?? fit);
            into.Write((ushort)fit.On.Count);
            foreach (var (below, place) in fit.On)
            {
                into.Write(NameHash.Of(below));
                Write(place);
            }
        }
        into.Write(vectors.VectorElements.Count);
        foreach (var vector in vectors.VectorElements)
            for (var i = 0; i < 3; i++)
                into.Write((Half)vector[i]);
        return file.ToArray();

        void Write(WardrobePlace place)
        {
            into.Write(vectors.CalFlg(Of(place.Position, default), Of(place.Rotation, default), Of(place.Scale, Vector3.One), out var places));
            foreach (var index in places)
                into.Write((ushort)index);
        }

        Vector3 Of(float[]? numbers, Vector3 usual) => numbers switch
        {
            null => usual,
            [var x, var y, var z] => new(x, y, z),
            _ => throw Error("positions, rotations and scales of fits have three numbers"),
        };
    }

    IEnumerable<KeyValuePair<string, WardrobePart>> TonedParts => settings.Parts.Where(part => part.Value.Colors != "" && part.Value.Dyes != "");

    /// <summary>The mean colour of a part, and those of what each dye colours in it. None of them glows.</summary>
    byte[] Tones()
    {
        var file = new MemoryStream();
        using var into = new BinaryWriter(file, Encoding.ASCII);
        var parts = TonedParts.ToArray();
        into.Write(parts.Length);
        for (var i = 0; i < parts.Length; i++)
        {
            into.Write(parts[i].Key);
            // Where the part's colours begin. Colour 0 is the white put in front, and a part takes
            // five, its mean and four dyes: the parts begin at 1, 6, 11 and so on.
            into.Write(1 + i * (1 + Dyes));
            into.Write(0);
        }
        into.Write(1 + parts.Length * (1 + Dyes));
        foreach (var value in parts.SelectMany(part => Means(part.Value)).Prepend([1, 1, 1, 1]).SelectMany(color => color))
            into.Write(value);
        return file.ToArray();
    }

    float[][] Means(WardrobePart part)
    {
        var (colors, shares) = (Open(part.Colors), Open(part.Dyes));
        // Row 0 is for the whole part and rows 1 to 4 for the dyes; the columns are red, green,
        // blue and the sum of weights.
        var sums = new double[1 + Dyes, 4];
        for (var y = 0; y < shares.Height; y++)
            for (var x = 0; x < shares.Width; x++)
            {
                var share = shares.Texels.AsSpan((y * shares.Width + x) * 4, 4);
                // The pictures may differ in size, so the nearest texel is taken: with 4 texels of
                // shares across 8 of colour, x = 3 reads colour column 6.
                var color = colors.Texels.AsSpan((y * colors.Height / shares.Height * colors.Width + x * colors.Width / shares.Width) * 4, 4);
                for (var i = 0; i <= Dyes; i++)
                {
                    // What the first three leave is the fourth's.
                    var weight = i switch { 0 => 1, Dyes => Math.Max(0, 255 - share[0] - share[1] - share[2]) / 255.0, _ => share[i - 1] / 255.0 };
                    for (var c = 0; c < 3; c++)
                        sums[i, c] += weight * color[c] / 255;
                    sums[i, 3] += weight;
                }
            }
        // The lower bound of 1 avoids a division by zero; a dye that colours nothing comes out
        // black.
        return [.. Enumerable.Range(0, 1 + Dyes).Select(i => Enumerable.Range(0, 3).Select(c => (float)(sums[i, c] / Math.Max(sums[i, 3], 1))).Append(1).ToArray())];
    }
}
