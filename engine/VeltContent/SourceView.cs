using System.Text.Json;
using VeltContent.Sources;
using VeltContent.Store;
using VeltEngine;

namespace VeltContent;

/// <summary>
/// What a source sees of all others while it is built. Its questions are noted: what became of it holds as long as their answers do.
/// Only the program's classes may be asked for freely.
/// </summary>
sealed class SourceView(AssetBuild build, ICollection<string> asked)
{
    const string File = "file ", Asset = "asset ", Hash = "hash ", Sources = "sources ", AllClips = "clips ";

    /// <summary>What holds now of something that was asked for before.</summary>
    public static string Answer(AssetBuild build, string question)
    {
        var about = question[(question.IndexOf(' ') + 1)..];
        return question[..^about.Length] switch
        {
            File => System.IO.File.Exists(about) ? build.Store.HashOf(about) : "",
            Asset => (about.IndexOf(' ') is var space ? build.Book.Find(about[(space + 1)..], (AssetKind)int.Parse(about[..space])) : null) is { } key ? $"{key.Bundle} {key.Name}" : "",
            Hash => build.Book.Has(about) ? build.Book.HashOf(about).ToString() : "",
            Sources => string.Join(' ', build.Sources.Where(source => source.GetType().Name == about).Select(source => source.Address)),
            _ => string.Join(' ', build.Clips.Select(clip => $"{clip.Address} {clip.Length} {clip.IsLooping}")),
        };
    }

    public ContentStore Store => build.Store;

    /// <summary>Has to be called for every file that is read, but for the source's own.</summary>
    public string Use(string file)
    {
        asked.Add(File + file);
        return file;
    }

    public IEnumerable<(string Address, float Length, bool IsLooping)> Clips
    {
        get
        {
            asked.Add(AllClips);
            return build.Clips;
        }
    }

    /// <summary>All of a kind. What is in their files is another question.</summary>
    public IEnumerable<T> All<T>() where T : ContentSource
    {
        asked.Add(Sources + typeof(T).Name);
        return build.Sources.OfType<T>();
    }

    public uint HashOf(string address)
    {
        asked.Add(Hash + address);
        return build.Book.HashOf(address);
    }

    public AssetKey? Reference(string address, AssetKind kind)
    {
        asked.Add($"{Asset}{(int)kind} {address}");
        return build.Book.Find(address, kind);
    }

    public AssetKey Need(string file, string address, AssetKind kind) =>
        Reference(address, kind) ?? throw new ContentException(file, $"there is no {kind} {address}");

    /// <exception cref="FormatException">Nothing that fits the type has this address.</exception>
    public AssetKey Need(string address, Type wanted) =>
        (wanted == typeof(VeltObject) ? Enum.GetValues<AssetKind>() : [AssetDecoder.KindOf(wanted)])
            .Select(kind => Reference(address, kind)).FirstOrDefault(found => found != null)
        ?? throw new FormatException($"there is no {wanted.Name} {address}");

    /// <exception cref="FormatException">There is no such class.</exception>
    public Type ClassOf(string name, Type baseType)
    {
        try
        {
            return build.Classes.Find(name, baseType) ?? throw new FormatException($"there is no {baseType.Name} class {name}");
        }
        catch (InvalidOperationException e)
        {
            throw new FormatException(e.Message);
        }
    }

    /// <exception cref="FormatException">There is no such file.</exception>
    public ModelSource Model(string address)
    {
        var model = build.Sources.OfType<ModelSource>().FirstOrDefault(model => model.Address == address) ?? throw new FormatException($"there is no model {address}");
        Use(model.File);
        return model;
    }

    /// <summary>Names of the bones that a mesh follows; null for a mesh without bones.</summary>
    public string[]? BonesOf(string mesh)
    {
        if (Reference(mesh, AssetKind.Mesh) == null || build.Sources.OfType<ModelSource>().FirstOrDefault(model => model.Assets.Contains((mesh, AssetKind.Mesh))) is not { } model)
            return null;
        Use(model.File);
        return model.BonesOf(mesh);
    }

    /// <summary>The text of a data asset.</summary>
    /// <exception cref="FormatException">There is no such file.</exception>
    public JsonElement Data(string address) =>
        ContentJson.Parse(Use((build.Sources.FirstOrDefault(source => source is DataSource && source.Address == address) ?? throw new FormatException($"there is no data {address}")).File));

    /// <summary>The text of a template that another one includes.</summary>
    public (string File, JsonElement Json) TemplateText(string address) =>
        build.TemplateFile(address) is { } file ? (Use(file), ContentJson.Parse(file)) : throw new FormatException($"there is no template {address}");
}
