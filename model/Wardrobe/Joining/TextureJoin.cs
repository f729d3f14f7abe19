using DAraz;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Three textures in which every part has its place. They are copied as compressed blocks, all levels of detail at once.
/// </summary>
/// <param name="name">of the textures, before the letters of their kind</param>
/// <param name="hasLinearDyes">shares of dyes are numbers, not colours</param>
sealed class TextureJoin(string name, int side, bool hasLinearDyes, IReadOnlyList<Patch> patches) : Join<ModelCombineTexData>
{
    const int BlockSide = 4, BlockBytes = 16, Eighths = 8;

    static readonly string[] kinds = ["_D", "_DI", "_ID"];

    readonly LoadedText?[] blocks = new LoadedText?[patches.Count];

    public override async VeltTask Load(LoadTurn turn)
    {
        using var loads = new PartLoads(turn);
        for (var i = 0; i < blocks.Length; i++)
            loads.Add(blocks, i, patches[i].Address);
        await loads.WaitForAll();
    }

    public override ModelCombineTexData Make()
    {
        var textures = new Texture2D?[kinds.Length];
        var bad = new HashSet<EAttrModelType>();
        // Down to where an eighth is a single block. Smaller levels would stay white, which shows from afar and as specks where a body curves away.
        var levels = Math.Max(int.Log2(side / (Eighths * BlockSide)) + 1, 1);
        for (var kind = 0; kind < kinds.Length; kind++)
        {
            var isDyes = kind == Patch.Dyes;
            var texture = textures[kind] = new Texture2D(side, side, TextureFormat.Bc7, levels, linear: isDyes && hasLinearDyes) { Name = name + kinds[kind], AnisoLevel = 0 };
            TextureBlocks.Fill(texture.Raw, isDyes ? TextureBlocks.Clear : TextureBlocks.White);
            for (var i = 0; i < blocks.Length; i++)
                if (patches[i] is { Address: not 0 } patch && patch.Kind == kind && !TryCopy(blocks[i]?.Bytes, texture.Raw, patch))
                    bad.Add(patch.Type);
            texture.Apply(updateMips: false, dropCpuCopy: true);
        }
        foreach (var type in bad)
            ZDebug.LogError("A texture of {0} is missing or has the wrong size and is left out", type);
        return new(textures, isJustUse: false);
    }

    public override void Dispose() => PartLoads.Release(blocks);

    bool TryCopy(ReadOnlySpan<byte> part, Span<byte> all, in Patch patch)
    {
        var unit = side / Eighths;
        if (part.Length < TextureBlocks.ChainBytes(patch.Width * unit, patch.Height * unit))
            return false;
        TextureEx.CombineBlocks(part, all, patch.X * unit, patch.Y * unit, patch.Width * unit, patch.Height * unit, BlockSide, BlockBytes, side);
        return true;
    }
}
