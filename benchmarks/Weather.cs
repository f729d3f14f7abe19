/*
 * Measures one step of the tree wind's computation against plainly reading as many curves as its
 * settings have. The strength switches back and forth, so that the wind keeps having something to
 * adapt to.
 */
using Halvor.Rendering;
using VeltEngine;
using MotionCurve = Microsoft.Xna.Framework.Curve;

namespace Benchmarks;

static class Weather
{
    const int WindSteps = 20_000;

    /// <summary>The wind in trees goes one step on. The peer reads its curves.</summary>
    [Measure("render/wind")]
    public static Result Wind()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var settings = new Scenode("wind").AddComponent<ZWindManager>();
        var wind = new ZSpeedTreeWindComputation(settings);
        // Finds the curves by reflection over the public fields, so a curve added to the settings
        // joins the peer by itself.
        var curves = typeof(ZWindManager).GetFields().Where(field => field.FieldType == typeof(KeyframeCurve)).Select(field =>
        {
            var curve = new MotionCurve();
            // Copies times and values only; the tangents stay zero, so the peer matches in number
            // of keys, not in shape.
            foreach (var key in ((KeyframeCurve)field.GetValue(settings)!).Keys)
                curve.Keys.Add(new(key.Time, key.Value));
            return curve;
        }).ToArray();
        var (time, sum) = (0f, 0f);
        wind.SetDirection(Vector3.Forward);
        return Result.Compare(
            () =>
            {
                for (var step = 0; step < WindSteps; step++)
                {
                    // Changes every 300 steps: 0.2 for steps 0 to 299, 0.7 for 300 to 599. The
                    // time runs on from one round to the next.
                    wind.SetStrength(step % 600 < 300 ? 0.2f : 0.7f);
                    wind.Advance(time += 0.02f);
                }
            },
            () =>
            {
                for (var step = 0; step < WindSteps; step++)
                    foreach (var curve in curves)
                        sum += curve.Evaluate(step % 100 * 0.01f);
            },
            WindSteps);
    }
}
