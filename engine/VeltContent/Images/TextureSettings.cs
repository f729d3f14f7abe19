using VeltEngine;

namespace VeltContent.Images;

/// <summary>
/// The settings of a picture: its own "name.tex.json" beside it, or "folder.tex.json" for all in the folder that have none.
/// </summary>
sealed class TextureSettings
{
    public FilterMode Filter = FilterMode.Bilinear;
    public TextureWrap Wrap;
    public int Aniso = 1;
    public bool Linear, Mips = true, Readable;

    /// <summary>The picture is a row of so many squares, which become the slices of a volume.</summary>
    public int Slices = 1;

    /// <summary>The picture is a row of six squares, what one sees to the right, left, top, bottom, front and back.</summary>
    public bool Cube;

    /// <summary>Left, bottom, right, top.</summary>
    public float[] Border = [0, 0, 0, 0];
    public float[] Pivot = [0.5f, 0.5f];
    public float PixelsPerUnit = 100;

    /// <summary>Address of the atlas that takes the picture in.</summary>
    public string? Atlas;

    /// <summary>Where they may lie; the first that exists counts.</summary>
    public static string[] FilesOf(string image) => [Path.ChangeExtension(image, ".tex.json"), Path.Combine(Path.GetDirectoryName(image)!, "folder.tex.json")];

    public static TextureSettings Of(string image)
    {
        if (Array.Find(FilesOf(image), File.Exists) is not { } file)
            return new();
        var settings = ContentJson.Read<TextureSettings>(file);
        if (settings.Cube)
            settings.Slices = 6;
        else if (settings.Slices > 1)
            settings.Mips = false;
        if (settings.Border.Length != 4 || settings.Pivot.Length != 2)
            throw new ContentException(file, "a border has four numbers, a pivot two");
        return settings;
    }

    public TextureData MakeData(Picture picture) => new()
    {
        Width = picture.Width / Slices, Height = picture.Height, Slices = Slices, Cube = Cube, AnisoLevel = Aniso, Linear = Linear, Mips = Mips, Readable = Readable,
        Filter = Filter, Wrap = Wrap, Texels = Slices > 1 ? Sliced(picture) : Mips ? picture.WithMips(Linear) : picture.Texels,
    };

    byte[] Sliced(Picture picture)
    {
        var row = picture.Width / Slices * 4;
        var texels = new byte[picture.Texels.Length];
        for (var slice = 0; slice < Slices; slice++)
            for (var y = 0; y < picture.Height; y++)
                picture.Texels.AsSpan((y * Slices + slice) * row, row).CopyTo(texels.AsSpan((slice * picture.Height + (Cube ? picture.Height - 1 - y : y)) * row));
        return Cube && Mips ? [.. texels.Chunk(texels.Length / Slices).SelectMany(face => new Picture(picture.Height, picture.Height, face).WithMips(Linear))] : texels;
    }
}
