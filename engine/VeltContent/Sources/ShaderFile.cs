using VeltContent.Addresses;
using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>A shader file. It goes into the bundle that is always there, as the GLSL that it includes does.</summary>
sealed class ShaderFile(string file, string address, AssetKind kind) : ContentSource(file, address)
{
    public override string Folder => BundlePlan.Base;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, kind)];

    /// <summary>Files that calculate name themselves by another word than those that draw.</summary>
    public static ShaderFile Of(string file, string address) =>
        new(file, address, System.IO.File.ReadLines(file).Any(line => line.StartsWith("compute ", StringComparison.Ordinal)) ? AssetKind.ComputeShader : AssetKind.Shader);

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var text = System.IO.File.ReadAllText(File);
        try
        {
            if (kind != AssetKind.ShaderInclude)
                ShaderReader.Read(File, text);
        }
        catch (FormatException e)
        {
            throw Error(e.Message);
        }
        return [new(Address, kind, System.IO.File.ReadAllBytes(File))];
    }
}
