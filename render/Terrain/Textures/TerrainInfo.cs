namespace Halvor.Rendering;

/// <summary>A piece of ground that <see cref="TerrainVTPass"/> draws into its pictures.</summary>
/// <param name="TerrainTrans">Its place is the corner in the south-west.</param>
/// <param name="Size">To the east and to the north.</param>
/// <param name="Material">What the ground is made of, drawn by the shader of the pictures.</param>
/// <param name="SlicedIndex">0 for the scene's main ground, 1 for another one above or below it.</param>
public sealed record TerrainInfo(Transform TerrainTrans, Vector2 Size, Material Material, int SlicedIndex)
{
    readonly Texture2D[] streamed = [.. StreamedIn(Material)];

    /// <summary>Another number when a texture has come to the device more finely or coarsely.</summary>
    public int Coarseness
    {
        get
        {
            var sum = 0;
            foreach (var texture in streamed)
                sum += texture.RequestedMip;
            return sum;
        }
    }

    public Rect Place => new(TerrainTrans.Position.X, TerrainTrans.Position.Z, Size.X, Size.Y);

    public bool Overlaps(Rect rect) => Place.Overlaps(rect);

    static IEnumerable<Texture2D> StreamedIn(Material material)
    {
        var ids = new List<int>();
        material.GetTextureIds(ids);
        return ids.Select(material.GetTexture).OfType<Texture2D>().Where(texture => texture.StreamsMips);
    }
}
