/*
 * Times three jobs of the model code against simpler work: laying garment textures into a body
 * texture, fading materials, and choosing detail levels. Each method builds its data first and
 * then gives Result.Compare two actions, the client's code and a peer, with the number of
 * operations in one call. What the actions reuse, such as buffers, counters and the queue, is made
 * outside them and lives on from call to call.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using SkiaSharp;
using VeltEngine;
using Zproto;
using ZResource;

namespace Benchmarks;

static class Bodies
{
    const int Side = 1024, Eighth = Side / 8;

    /// <summary>Where the four garments lie, in eighths of the side.</summary>
    static readonly (int X, int Y, int Size)[] garments = [(0, 0, 4), (4, 0, 4), (2, 4, 2), (4, 4, 2)];

    /// <summary>Three textures of a whole body, with their smaller levels.</summary>
    [Measure("model/combine")]
    public static Result Combine()
    {
        // One call makes 4 * 3 = 12 textures but reports 4 operations, so the figure is for a body
        // with its three textures.
        const int kinds = 3, bodies = 4;
        var random = new Random(1);
        var parts = Array.ConvertAll(garments, garment => new byte[TextureBlocks.ChainBytes(garment.Size * Eighth, garment.Size * Eighth)]);
        foreach (var part in parts)
            random.NextBytes(part);
        var whole = new byte[TextureBlocks.ChainBytes(Side, Side)];

        var pictures = Array.ConvertAll(garments, garment => new SKBitmap(garment.Size * Eighth, garment.Size * Eighth));
        // Next() is not negative, so the top bit of the colour stays clear and alpha is at most
        // 127. The pictures are thus blended with the white below them.
        foreach (var picture in pictures)
            picture.Erase(new SKColor((uint)random.Next()));
        var levels = Enumerable.Range(0, 9).Select(level => new SKBitmap(Side >> level, Side >> level)).ToArray();
        return Result.Compare(
            () =>
            {
                for (var i = 0; i < bodies * kinds; i++)
                {
                    // The buffer still holds the previous round, and the garments leave the bottom
                    // quarter and the lower outer sides uncovered, so it is whitened first.
                    TextureBlocks.Fill(whole, TextureBlocks.White);
                    for (var part = 0; part < parts.Length; part++)
                    {
                        var (x, y, size) = garments[part];
                        TextureEx.CombineBlocks(parts[part], whole, x * Eighth, y * Eighth, size * Eighth, size * Eighth, 4, 16, Side);
                    }
                }
            },
            () =>
            {
                for (var i = 0; i < bodies * kinds; i++)
                    foreach (var level in levels)
                    {
                        using var canvas = new SKCanvas(level);
                        canvas.Clear(SKColors.White);
                        for (var part = 0; part < pictures.Length; part++)
                        {
                            var (x, y, size) = garments[part];
                            // Float division keeps the small levels right: at 4 pixels a unit is
                            // 0.5, and a garment of size 2 covers one pixel. In whole numbers the
                            // unit would be 0.
                            var unit = level.Width / 8f;
                            canvas.DrawBitmap(pictures[part], new SKRect(x * unit, y * unit, (x + size) * unit, (y + size) * unit));
                        }
                    }
            },
            bodies);
    }

    /// <summary>One step of a fade over many models.</summary>
    [Measure("model/values")]
    public static Result Values()
    {
        const int models = 1000, parts = 6, steps = 10;
        EngineHost.Start(new HostOptions { Headless = true });
        ZResLoader.Instance.MaterialPool = new();
        var origin = new Material(Shader.Find("Velt/Error")!);
        // ToArray runs the selection once; a lazy sequence would rent new models each time it was
        // walked.
        var mats = Enumerable.Range(0, models * parts).Select(_ =>
        {
            var render = new Scenode("part").AddComponent<MeshRenderer>();
            render.SharedMaterials = [origin];
            var mat = ZModelRenderMat.Rent(render);
            mat.Init(ZModelScenode.Rent(render.Scenode, false), EModelRenderPart.Combine, EModelLod.ELod0);
            return mat;
        }).ToArray();
        // The peer writes straight to the materials that the wrappers hold, without going through
        // SetDisappear.
        var materials = Array.ConvertAll(mats, mat => mat.RenderSharedMaterial!);
        int ours = 0, peer = 0;
        var result = Result.Compare(
            () =>
            {
                for (var step = 0; step < steps; step++)
                {
                    // The counter runs on between calls, so each step brings another value than
                    // the one before: power goes from 0.1 to 0.1 + 63 / 80 = 0.8875 and starts
                    // over. At count 65 it is 0.1125.
                    var power = 0.1f + ours++ % 64 / 80f;
                    foreach (var mat in mats)
                        mat.SetDisappear(power);
                }
            },
            () =>
            {
                for (var step = 0; step < steps; step++)
                {
                    var power = 0.1f + peer++ % 64 / 80f;
                    foreach (var material in materials)
                        material.SetFloat(ZShaderParam.Clip, power);
                }
            },
            models * steps);
        EngineHost.Stop();
        return result;
    }

    /// <summary>Which of many entities are shown in which detail.</summary>
    [Measure("model/level-pass")]
    public static Result LevelPass()
    {
        const int entities = 2000, passes = 10;
        using var world = new EntityScene();
        var random = new Random(1);
        // There is nothing to be seen of them, which they say.
        var errors = Console.Error;
        Console.SetError(TextWriter.Null);
        // Index 0 is the player, and <= adds the 2000 monsters after it.
        for (var i = 0; i <= entities; i++)
        {
            var isPlayer = i == 0;
            var type = isPlayer ? EEntityType.EntChar : EEntityType.EntMonster;
            var entity = ZEntityCreator.CreateEntity(EntityUuid.OfEntity(type, i + 1), type, isPlayer, null, 5)!;
            ZEntityMgr.Instance.AddEntity(entity);
            entity.Model!.SetAttrGoPosition(new(random.Next(-100, 100), 0, random.Next(-100, 100)));
        }
        Console.SetError(errors);
        var places = Enumerable.Range(0, entities).Select(_ => new Vector3(random.Next(-100, 100), 0, random.Next(-100, 100))).ToArray();
        var queue = new PriorityQueue<int, float>(entities);
        var sink = 0;
        var levels = ZModelLodManager.Instance;
        var result = Result.Compare(
            () =>
            {
                for (var pass = 0; pass < passes; pass++)
                {
                    // Raised for this update and lowered after it, so that each pass is forced and
                    // the shared manager is left without the flag.
                    levels.ForceSwitchLod = true;
                    levels.Update(0.1f);
                    levels.ForceSwitchLod = false;
                }
            },
            () =>
            {
                for (var pass = 0; pass < passes; pass++)
                {
                    // The peer sorts the places by their distance from the origin. Draining the
                    // queue leaves it empty for the next pass.
                    for (var i = 0; i < places.Length; i++)
                        queue.Enqueue(i, places[i].Length);
                    while (queue.TryDequeue(out var next, out _))
                        sink += next;
                }
            },
            passes);
        return result;
    }
}
