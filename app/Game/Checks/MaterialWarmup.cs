/*
 * Gets every listed material drawn once into a tiny target off the screen. Run passes the five
 * lists one after another to Draw, which cuts them into batches, waits a frame after drawing each
 * and moves the bar on. The target and the triangle serve all draws and live until Dispose, so Run
 * has to be over before that is called. The count of finished materials runs on from list to list.
 */
using Halvor.Plugins;
using VeltEngine;

namespace Orvex.Core;

/// <summary>Draws materials where nobody sees them, which makes the driver finish their programs.</summary>
sealed class MaterialWarmup(WarmupMaterials list) : IDisposable
{
    const int PerFrame = 50, Size = 16, CreatureEffects = 4;

    readonly string text = Language.GetText("SVC_WARMUP", "warmup");
    readonly RenderTexture target = new(new RenderTextureDescriptor { Width = Size, Height = Size, Format = GraphicsFormat.R8G8B8A8_SRGB, DepthBits = 32 });
    readonly Mesh triangle = MakeTriangle();
    int done;

    public async VeltTask Run()
    {
        await Draw(list.normalMaterials);
        await Draw(list.particleMaterials);
        await Draw(list.creatureMaterials, CreatureEffects);
        await Draw(list.uiMaterials);
        await Draw(list.dotsMaterials);
    }

    public void Dispose()
    {
        VeltObject.DestroyImmediate(target);
        VeltObject.DestroyImmediate(triangle);
    }

    async VeltTask Draw(Material?[] materials, int effects = 1)
    {
        foreach (var batch in materials.Chunk(PerFrame))
        {
            // Two keywords give four variants, counted down: 3 has both on, 2 only the clip, 1
            // only the effect, 0 neither. The materials themselves are switched, so ending at 0
            // leaves both keywords off.
            for (var effect = effects - 1; effect >= 0; effect--)
            {
                if (effects > 1)
                    SwitchEffects(batch, (effect & 1) != 0, (effect & 2) != 0);
                DrawBatch(batch);
                await VeltTask.NextFrame();
            }
            // Empty entries count too, since the list's Count includes them; otherwise the bar
            // would stop short of full. With 120 materials in a list the batches are 50, 50 and
            // 20.
            done += batch.Length;
            UpdaterUI.ShowProgressBar(true, text, (float)done / list.Count, "");
        }
    }

    void DrawBatch(Material?[] batch)
    {
        var commands = CommandList.Get("warm-up");
        commands.SetRenderTarget(target);
        foreach (var material in batch)
            if (material)
                commands.DrawMesh(triangle, Matrix4x4.Identity, material!);
        Graphics.Execute(commands);
        CommandList.Return(commands);
    }

    static void SwitchEffects(Material?[] batch, bool effect, bool clip)
    {
        foreach (var material in batch)
        {
            if (!material)
                continue;
            Switch(material!, "_CREATURE_EFFECT_ON", effect);
            Switch(material!, "_Creature_Clip_ON", clip);
        }
    }

    static void Switch(Material material, string keyword, bool on)
    {
        if (on)
            material.EnableKeyword(keyword);
        else
            material.DisableKeyword(keyword);
    }

    static Mesh MakeTriangle()
    {
        var mesh = new Mesh { Name = "warm-up" };
        mesh.SetVertices([new Vector3(-1, -1), new Vector3(-1, 1), new Vector3(1, -1)]);
        mesh.SetUVs<Vector2>(0, [Vector2.Zero, Vector2.Up, Vector2.Right]);
        mesh.SetIndices<int>([0, 1, 2], Topology.Triangles, 0);
        return mesh;
    }
}
