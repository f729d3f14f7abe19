/*
 * Teleports a player to a zone, switches the debug display on and off, and looks for the renderer
 * that marks the zone. The switch is static, so Dispose turns it off even when a test fails.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Tools;

/// <summary>Zones that developers see.</summary>
[Collection(nameof(RunningGame))]
public sealed class ZoneMarkTests : IDisposable
{
    /// <summary>Pebble Beach, 36 metres wide and high.</summary>
    static readonly Vector3 beach = new(631.4f, 20, 365.2f);

    readonly LocalWorld world = new();

    public void Dispose()
    {
        ZoneSetComp.InDebugMode = false;
        world.Dispose();
    }

    [Fact]
    public void A_zone_shows_where_it_is_until_nobody_wants_to_know()
    {
        var player = world.SignIn("zora");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(beach.X, beach.Y + 1, beach.Z, 0));
        // The mark is expected right after the switch, so the zone and its model have to be loaded
        // by then.
        world.StepUntil(() => ZEntityMgr.Instance.ZoneDict.Values.Any(zone => (zone.GetLocalAttrVirtualPos() - beach).Length < 1 && zone.Model is { Loaded: true }));
        ZoneSetComp.InDebugMode = true;
        // The zone's position is at its foot, so the centre of a 36 metre high mark lies 18 above
        // it.
        Assert.Single(Marks, mark => (mark.Bounds.Center - beach - new Vector3(0, 18, 0)).Length < 0.1f && MathF.Abs(mark.Bounds.Size.X - 36) < 0.1f);
        ZoneSetComp.InDebugMode = false;
        world.Until(() => !Marks.Any());
    }

    static IEnumerable<MeshRenderer> Marks => VeltObject.FindAll<MeshRenderer>().Where(shown => shown.SharedMaterial?.Name == "zones");
}
