/*
 * Finds or builds the shared set of textures for a key. With a Layout, JoinTextures copies the
 * blocks of each part into its cell of three new textures; without one, TakeTextures hands on the
 * loaded textures themselves. Both load through LoadTextures, which gives each part
 * COMBINE_TEX_COUNT neighbouring slots. FindTextures settles the case that another model stored
 * the same key while this one was waiting.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

// Each garment has its place in the textures of the whole body. They are copied as compressed blocks, all levels of detail at once.
partial class CombineBase
{
    /// <summary>Details, colours, dyes.</summary>
    protected const int COMBINE_TEX_COUNT = 3, Dyes = 2;

    /// <summary>
    /// A block covers 4 by 4 pixels in 16 bytes, which is what the Bc7 format of the textures uses.
    /// </summary>
    const int BlockSide = 4, BlockBytes = 16, Eighths = 8;

    /// <summary>Where a part lies, in eighths of the side and counted from the first row.</summary>
    protected readonly record struct Cell(EAttrModelType Type, int X, int Y, int Width, int Height);

    /// <summary>Null for a part whose textures are those of the whole.</summary>
    protected abstract IReadOnlyList<Cell>? Layout { get; }

    /// <summary>For parts that nobody wears.</summary>
    static ReadOnlySpan<byte> BlockOf(int kind) => kind == Dyes ? TextureBlocks.Clear : TextureBlocks.White;

    async VeltTask<ModelCombineTexData?> FindTextures(ModelMeshKey key, Part[] worn, bool isPlayer, ZCancelSource source)
    {
        var shared = ZModelCombineTexMgr.Instance.Textures;
        if (shared.Retain(key) is { } known)
            return known;
        var made = Layout is { } layout ? await JoinTextures(key, worn, layout, isPlayer, source) : await TakeTextures(worn, isPlayer, source);
        // Null means that the key was already stored when the copying was due, so that set is
        // used.
        if (made == null)
            return shared.Retain(key);
        // TakeTextures doesn't look at the store after its wait, so the same key may be there by
        // now. The set just made is given up and the stored one kept.
        if (shared.Retain(key) is { } late)
        {
            made.Release();
            return late;
        }
        shared.Add(key, made);
        return made;
    }

    /// <returns>null if another model was faster</returns>
    async VeltTask<ModelCombineTexData?> JoinTextures(ModelMeshKey key, Part[] worn, IReadOnlyList<Cell> layout, bool isPlayer, ZCancelSource source)
    {
        var blocks = new LoadedText?[worn.Length * COMBINE_TEX_COUNT];
        try
        {
            await LoadTextures(blocks, worn, isPlayer, source);
            await ZModelCombineTexMgr.Instance.WaitForApply(source);
            if (ZModelCombineTexMgr.Instance.Textures.Contains(key))
                return null;
            var side = ZModelCombineTexMgr.GetTextureSize(isPlayer);
            var textures = new Texture2D?[COMBINE_TEX_COUNT];
            for (var kind = 0; kind < COMBINE_TEX_COUNT; kind++)
            {
                var texture = textures[kind] = new Texture2D(side, side, TextureFormat.Bc7, mips: true, linear: kind == Dyes) { Name = $"Model Combined Texture {kind}" };
                var all = texture.Raw;
                // The fallback goes in first, so the cells of missing or rejected parts keep it.
                TextureBlocks.Fill(all, BlockOf(kind));
                // The slot is i * 3 + kind, so the dyes of part 2 are in slot 8. A type without a
                // place in the layout yields a default Cell of width 0 and is skipped.
                for (var i = 0; i < worn.Length; i++)
                    if (blocks[i * COMBINE_TEX_COUNT + kind] is { } part && layout.FirstOrDefault(cell => cell.Type == worn[i].Type) is { Width: > 0 } cell)
                        Copy(part.Bytes, all, cell, side, worn[i].Type);
                // The smaller levels came with the copied blocks, so none are computed here.
                texture.Apply(updateMips: false, dropCpuCopy: true);
            }
            return new(textures, isJustUse: false);
        }
        finally
        {
            Release(blocks);
        }
    }

    static void Copy(ReadOnlySpan<byte> part, Span<byte> all, in Cell cell, int side, EAttrModelType type)
    {
        // With a side of 1024 a unit is 128 pixels, and a cell of 4 by 2 covers 512 by 256.
        var unit = side / Eighths;
        // The part must hold all levels for the size of its cell, or the copy would run past its
        // end. Longer data passes.
        if (part.Length < TextureBlocks.ChainBytes(cell.Width * unit, cell.Height * unit))
        {
            ZDebug.LogError("The texture of {0} has the wrong size and is left out", type);
            return;
        }
        TextureEx.CombineBlocks(part, all, cell.X * unit, cell.Y * unit, cell.Width * unit, cell.Height * unit, BlockSide, BlockBytes, side);
    }

    static async VeltTask<ModelCombineTexData?> TakeTextures(Part[] worn, bool isPlayer, ZCancelSource source)
    {
        var textures = new Texture2D?[worn.Length * COMBINE_TEX_COUNT];
        var isComplete = false;
        try
        {
            await LoadTextures(textures, worn, isPlayer, source);
            isComplete = true;
            return new(textures, isJustUse: true);
        }
        finally
        {
            // On success the textures belong to the result; only a failed or cancelled load
            // releases them here.
            if (!isComplete)
                Release(textures);
        }
    }

    static async VeltTask LoadTextures<T>(T?[] into, Part[] worn, bool isPlayer, ZCancelSource source) where T : VeltObject
    {
        var loads = ZList<VeltTask>.Rent(into.Length);
        // A part with no texture entry starts no load, and its three slots stay null.
        for (var i = 0; i < worn.Length; i++)
            if (ZModelStringPool.Instance.GetTextureConf(worn[i].Name, isPlayer, out var details, out var colors, out var dyes))
            {
                loads.Add(Load(into, i * COMBINE_TEX_COUNT, details, source));
                loads.Add(Load(into, i * COMBINE_TEX_COUNT + 1, colors, source));
                loads.Add(Load(into, i * COMBINE_TEX_COUNT + Dyes, dyes, source));
            }
        await WaitForAll(loads, source);
    }
}
