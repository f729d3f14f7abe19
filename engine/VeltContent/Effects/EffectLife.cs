/*
 * Works out how long an effect lasts from its template tree. A ZEffectTimer on the root wins
 * outright; otherwise the particle system that ends last decides, and a single looping one makes
 * the whole effect endless, which is returned as -1.
 */
using System.Text.Json;
using VeltContent.Templates;
using VeltEngine;

namespace VeltContent.Effects;

/// <summary>How long an effect takes: until its last particle is gone, or as its timer says.</summary>
static class EffectLife
{
    const float Endless = -1;

    public static float Of(TemplateNode root)
    {
        // The `is var set` always matches, so a timer whose EffectTime is missing or no number
        // makes the effect endless.
        if (root.Components.Find(component => component.Type.Name == "ZEffectTimer") is { } timer && Number(timer, "EffectTime", Endless) is var set)
            return set;
        var longest = 0f;
        foreach (var system in root.All.SelectMany(node => node.Components).Where(component => component.Type == typeof(ParticleSystem)))
        {
            if (system.Fields.TryGetValue("looping_", out var looping) && looping.Value.GetBoolean())
                return Endless;
            // The longest lifetime in the range counts: delay 0.5, duration 2 and lifetimes [1, 3]
            // end at 5.5.
            var lives = system.Fields.TryGetValue("startLifetime_", out var range) ? range.Value.EnumerateArray().Max(number => number.GetSingle()) : 1;
            longest = Math.Max(longest, Number(system, "delay_", 0) + Number(system, "duration_", 1) + lives);
        }
        return longest > 0 ? longest : throw new FormatException($"{root.Name} has no particles that end: a ZEffectTimer says how long it takes, or -1");
    }

    static float Number(TemplateComponent component, string field, float usual) =>
        component.Fields.TryGetValue(field, out var found) && found.Value.ValueKind == JsonValueKind.Number ? found.Value.GetSingle() : usual;
}
