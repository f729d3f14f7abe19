/*
 * Times two jobs of the interface on an engine without a screen. Effects changes the alpha of a
 * hundred of a thousand widgets per frame, while the peer adds to one number for each particle
 * system. Portraits renews fifty pictures from bodies of eight parts, while the peer copies the
 * renderers and materials of those parts into lists. All objects are built before Compare, so only
 * the work per frame is timed.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using ZResource;

namespace Benchmarks;

/// <summary>Effects and bodies in views.</summary>
static class Stages
{
    const int Frames = 20;

    /// <summary>Effects of three systems each, of which a tenth fades in each frame; the peer adds up the times of the systems.</summary>
    [Measure("ui/effects")]
    public static Result Effects()
    {
        const int widgets = 1000, systems = 3, fading = widgets / 10;
        EngineHost.Start(new HostOptions { Headless = true });
        var canvas = new Scenode("canvas", typeof(Canvas));
        var groups = new CanvasGroup[widgets];
        for (var i = 0; i < widgets; i++)
        {
            var node = new Scenode("widget", typeof(RectTransform), typeof(CanvasGroup));
            // The node stays inactive until the effect hangs below it and both private fields are
            // set, so ZUIEffect is first active with its data in place.
            node.SetActive(false);
            node.Transform.SetParent(canvas.Transform, false);
            var effect = new Scenode("effect");
            effect.Transform.SetParent(node.Transform, false);
            for (var system = 0; system < systems; system++)
                new Scenode("system", typeof(ParticleSystem), typeof(ParticleRenderer)).Transform.SetParent(effect.Transform, false);
            var widget = node.AddComponent<ZUIEffect>();
            Set(widget, "uiEffectType_", UIEffectType.ParticleScenode);
            Set(widget, "particleGo_", effect);
            node.SetActive(true);
            groups[i] = node.GetComponent<CanvasGroup>()!;
        }
        // Each time is an object of its own, so the loop below can change it through the list.
        var plain = Enumerable.Range(0, widgets).Select(_ => Enumerable.Range(0, systems).Select(_ => new StrongBox<float>()).ToList()).ToArray();
        // Lives outside the action, so the fading goes on from run to run instead of starting
        // again.
        var step = 0;
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // Step 13 gives 0.1 + 13 / 80 = 0.2625 for the groups 300 to 399. The same groups
                // return ten steps later, and as the alpha repeats only after 64 steps, they then
                // get another value. It stays between 0.1 and 0.8875.
                var alpha = 0.1f + ++step % 64 / 80f;
                for (var i = step % 10 * fading; i < (step % 10 + 1) * fading; i++)
                    groups[i].Alpha = alpha;
            }
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
                foreach (var widget in plain)
                    foreach (var time in widget)
                        time.Value += 0.016f;
        }, Frames);
    }

    /// <summary>What is drawn of bodies in pictures; the peer copies the same renderers and materials.</summary>
    [Measure("ui/portraits")]
    public static Result Portraits()
    {
        const int bodies = 50, parts = 8;
        EngineHost.Start(new HostOptions { Headless = true });
        ZResLoader.Instance.MaterialPool = new();
        var origin = new Material(Shader.Find("Velt/Error")!);
        // The arrays are filled here once; as bare queries they would make new parts each time
        // they are read.
        var shown = Enumerable.Range(0, bodies).Select(_ => Enumerable.Range(0, parts).Select(_ =>
        {
            var render = new Scenode("part").AddComponent<SkinnedMeshRenderer>();
            render.SharedMaterials = [origin];
            var mat = ZModelRenderMat.Rent(render);
            mat.Init(ZModelScenode.Rent(render.Scenode, false), EModelRenderPart.Combine, EModelLod.ELod0);
            // The cast makes the arrays hold the base type, which is what Renew is given below.
            return (ZModelRenderMatBase?)mat;
        }).ToArray()).ToArray();
        // One picture for each body, used in all frames, so after the first frame Renew gets the
        // body it already had.
        var pictures = shown.Select(_ => ZModel2RTData.Rent()).ToArray();
        // The renderers and materials are read from the parts here, so the peer's time holds only
        // the copying.
        var plain = shown.Select(body => (From: Array.ConvertAll(body, part => (Renderer: (Renderer?)((ZModelRenderMat)part!).Render, Worn: part.RenderSharedMaterials)), Renderers: new List<Renderer?>(), Materials: new List<Material?[]>())).ToArray();
        return Result.Compare(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
                for (var i = 0; i < bodies; i++)
                    pictures[i].Renew(shown[i]);
        }, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
                foreach (var (from, renderers, materials) in plain)
                {
                    // Clear keeps the storage of the list, so after its first frame the peer adds
                    // the eight parts without allocating.
                    renderers.Clear();
                    materials.Clear();
                    foreach (var (renderer, worn) in from)
                    {
                        renderers.Add(renderer);
                        materials.Add(worn);
                    }
                }
        }, Frames);
    }

    /// <summary>
    /// Reaches private fields by name. A name that ZUIEffect does not have gives null and fails
    /// right here, during the setup.
    /// </summary>
    static void Set(ZUIEffect widget, string field, object value) => typeof(ZUIEffect).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(widget, value);
}
