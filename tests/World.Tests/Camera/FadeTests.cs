/*
 * Checks how bodies fade as the camera comes near them. Two tests place people and the eye around
 * a player in a CameraYard, let frames run or the check update, and read the resulting alpha from
 * the model's attributes. Fades does the placing and reading for monster and NPC, while the
 * player's own fading is driven through his CameraAlphaCheckComp.
 */
using Orvex.ZGame.Timeline;
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;
using ZPhysx.Velt;
using static World.Tests.Cameras.CameraYard;

namespace World.Tests.Cameras;

[Collection(nameof(Yard))]
public class FadeTests
{
    const int Rate = 60;

    [Fact]
    public void Whoever_stands_between_camera_and_player_lets_him_be_seen()
    {
        using var yard = new CameraYard();
        Put(yard.Player, new(0, Yard.Ground, 0));
        yard.Go(1, Rate);
        var monster = yard.Meet<MonsterEnt>(EEntityType.EntMonster);
        // The middle place is 3 metres aside, so the list shows the monster fading, returning to 1
        // and fading again.
        Assert.Equal([0.5f, 1, 0.5f], Fades(yard, monster, new(0, 0, -1.5f), new(3, 0, -1.5f), new(0, 0, -1.5f)));
        CutsceneManager.Instance.InCutscene = true;
        // In a cutscene the place that gave 0.5 before gives 1.
        Assert.Equal([1], Fades(yard, monster, new Vector3(0, 0, -1.5f)));
        CutsceneManager.Instance.InCutscene = false;
        Put(monster, new(9, Yard.Ground, 0));
        // People fade only near the camera, and are gone before it touches them.
        Assert.Equal([0.5f, 1, 0, 1], Fades(yard, yard.Meet<NpcEnt>(EEntityType.EntNpc), new(0, 0, -3), new(0, 0, -1), new(0, 0.6f, -4.4f), new(3, 0, -3)));
    }

    [Fact]
    public void Whoever_is_seen_from_near_below_lets_the_camera_look_through()
    {
        using var yard = new CameraYard();
        Put(yard.Player, new(0, Yard.Ground, 0));
        yard.Go(0.1f, Rate);
        var (check, model) = (yard.Player.GetComponent<CameraAlphaCheckComp>()!, yard.Player.Model!);
        // Metres from the chest, degrees from straight below, and what is left of the body.
        foreach (var (distance, angle, alpha) in new[] { (2f, 0f, 0f), (2, 40, 0.44f), (2, 90, 1), (2, 45, 0.63f), (3.5f, 45, 1) })
        {
            // At 0 degrees the eye is straight below the chest, at 90 level with it.
            Eye.Position = model.ModelGoComp!.ChestPos - Quaternion.Euler(angle, 0, 0) * Vector3.Up * distance;
            // No frame runs between placing the eye and reading, so the camera cannot move it
            // away.
            check.Update(0);
            Assert.Equal(alpha, model.GetAttr<float>(EAttrModelType.ECameraAngleAlpha), 0.01f);
        }
    }

    static float[] Fades(CameraYard yard, ZEntity entity, params Vector3[] places) => [.. places.Select(place =>
    {
        Put(entity, place + new Vector3(0, Yard.Ground, 0));
        yard.Go(0.1f, Rate, afterFrame: () => PhysxContext.PhysicsUpdate(1f / Rate));
        return entity.Model!.GetAttr<float>(EAttrModelType.ECameraAlpha);
    })];
}
