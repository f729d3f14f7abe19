using VeltContent.Bundles;
using VeltContent.Images;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>
/// What light does on a land, whatever mesh shows it: slopes to the east and to the north, and how high the ground stands before the
/// rising and the setting sun, as the sine of the angle.
/// </summary>
sealed class ReliefSource(Landscape land) : ContentSource(land.File, land.ReliefAddress)
{
    const int Spacing = 2;

    // The sun goes round a little to the south. Steps grow with the distance.
    const float Aside = 0.2f, FirstStep = 4, LastStep = 900, Growth = 1.25f;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.Texture)];

    public override string OriginIn(SourceView build) => land.GroundIn(build.Store);

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        int columns = land.Width / Spacing + 1, rows = land.Depth / Spacing + 1;
        var texels = new byte[columns * rows * 4];
        Parallel.For(0, rows, row =>
        {
            for (var column = 0; column < columns; column++)
            {
                int x = column * Spacing, z = row * Spacing;
                var normal = new Vector3(land.Heights[x - 1, z] - land.Heights[x + 1, z], 2, land.Heights[x, z - 1] - land.Heights[x, z + 1]).Normalized;
                var texel = texels.AsSpan((row * columns + column) * 4);
                (texel[0], texel[1], texel[2], texel[3]) = (Signed(normal.X), Signed(normal.Z), (byte)(HorizonAt(x, z, 1) * 255), (byte)(HorizonAt(x, z, -1) * 255));
            }
        });
        var settings = new TextureSettings { Linear = true, Wrap = TextureWrap.Clamp };
        yield return new(Address, AssetKind.Texture, settings.MakeData(new Picture(columns, rows, texels)).Write());
    }

    float HorizonAt(int x, int z, int east)
    {
        var (own, steepest) = (land.Heights[x, z], 0f);
        for (var away = FirstStep; away < LastStep; away *= Growth)
            steepest = Math.Max(steepest, (land.Heights[x + (int)(away * east), z - (int)(away * Aside)] - own) / away);
        return steepest / MathF.Sqrt(1 + steepest * steepest);
    }

    static byte Signed(float value) => (byte)MathF.Round((value * 0.5f + 0.5f) * 255);
}
