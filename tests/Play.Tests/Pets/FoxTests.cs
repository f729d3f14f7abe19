/*
 * Checks the fox that follows a player, in three settings: with its owner through a change of
 * scene, as a second client sees it, and on a bare slope without any server. The first two call it
 * with the skill slot, as a player would, and measure its distance while a Walker moves the owner.
 * The third creates the pet itself and moves the owner by formula, so that the ground under its
 * feet is known. All three want the fox between 0.8 and 3 from its owner.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZInput;
using Play.Tests.Company;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;
using Zproto;

namespace Play.Tests.Pets;

/// <summary>The fox that goes along with the player.</summary>
[Collection(nameof(RunningGame))]
public sealed class FoxTests
{
    const int CallSlot = 5, Fox = 401, Pass = 102;

    /// <summary>
    /// Looked up anew at each use, as the entity comes and goes with calls and scenes; null while
    /// there is none. Its id is made from the owner's character id.
    /// </summary>
    static PetEnt? Pet => ZEntityMgr.Instance.GetEntity(EntityUuid.OfEntity(EEntityType.EntPet, ZEntityMgr.Instance.PlayerEnt!.CharId)) as PetEnt;

    static EPetFollowStage FollowStage => (EPetFollowStage)Pet!.GetAttr<int>(EAttrLocalType.EPetFollowStage);

    [Fact]
    public void It_comes_when_called_runs_along_and_goes_with_the_player_to_another_land()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("foxy");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        Call();
        world.Until(() => Pet is { Model.Loaded: true });

        var walker = new Walker(world);
        float farthest = 0, mostAside = 0, begun = Time.Now;
        var last = Pet!.GetAttrGoPosition();
        // Measures in every frame of the walk, in place of the time sync, which is put back
        // afterwards. The angle counts only after the first second and above a speed of 3.5: with
        // frames of 0.02 the fox must have moved more than 0.07.
        world.OnFrame = () =>
        {
            var place = Pet!.GetAttrGoPosition();
            var way = new Vector3(place.X - last.X, 0, place.Z - last.Z);
            last = place;
            farthest = MathF.Max(farthest, (place - Walker.Character.GetAttrGoPosition()).Length);
            // Once it is under way it looks where it goes.
            if (Time.Now > begun + 1 && way.Length > 3.5f * world.Frame)
                mostAside = MathF.Max(mostAside, Vector3.Angle(way, Pet!.GetAttrGoRotation() * Vector3.Forward));
        };
        walker.GoTo(Walker.Place.X + 15, Walker.Place.Z + 5);
        world.OnFrame = ZServerTime.Instance.ForceSyncServerTime;
        Assert.InRange(farthest, 0.8f, 3);
        Assert.InRange(mostAside, 0, 20);
        // Standing still must show in both the follow stage and the animation, soon after the
        // owner has stopped.
        world.Until(() => FollowStage == EPetFollowStage.EIdle && Pet.GetAttrAnimBase()!.states[0] == Orvex.ZAnim.EAnimBase.EIdle, 2.5f);

        player.Order(Pass);
        world.Until(() => SceneMgr.Instance.SceneId == Pass && !SceneSwitchController.Instance.IsRunning && Pet is { Model.Loaded: true });
        Assert.InRange((Pet!.GetAttrGoPosition() - Walker.Place).Length, 0, 3);

        // Cooldowns go by the clock on the wall.
        world.StepUntil(() => SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(CallSlot, out var call) && !call.SlotIsInCD());
        // The same button sends the fox away again, which is why the slot had to be off its
        // cooldown.
        Call();
        world.Until(() => Pet == null, 1);
    }

    [Fact]
    public void Others_see_it_beside_its_owner()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("foxy");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        using var friend = new SecondClient(world, "bob");
        // -1 means that the friend doesn't see the fox yet; it can't disturb the maximum, which
        // starts at 0.
        var (farthest, distance) = (0f, -1f);
        var pet = EntityUuid.OfEntity(EEntityType.EntPet, player.Id);
        // Runs in the other client and answers with the level distance between fox and owner as
        // text, or with -1 while either is missing or the model isn't loaded.
        var look = $"{SecondClient.Script}local all = Orvex.ZGame.ZEntityMgr.Instance local pet, owner = all:GetEntity({pet}), all:GetEntity({player.Uuid}) "
            + "if not pet or not owner or not pet.Model.Loaded then return '-1' end local a, b = pet:GetLocalAttrVirtualPos(), owner:GetLocalAttrVirtualPos() return tostring(((a.x - b.x) ^ 2 + (a.z - b.z) ^ 2) ^ 0.5)";
        friend.Accompany(world, () => look, told =>
        {
            distance = float.Parse(told);
            farthest = MathF.Max(farthest, distance);
        });
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        Call();
        world.Until(() => distance > 0);
        new Walker(world).GoTo(Walker.Place.X + 12, Walker.Place.Z + 4);
        Assert.InRange(farthest, 0.8f, 3);
    }

    /// <summary>Beside its owner who walks in a circle on a slope.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void It_stands_on_the_ground(float slope)
    {
        const float radius = 6;
        using var stage = new Stage().Player().Monster(2);
        var owner = stage.Others[0];
        var middle = stage.Me.GetLocalAttrVirtualPos() + new Vector3(0, 20, 0);
        var tilt = Quaternion.Euler(0, 0, slope);
        // The box is 1 thick, so its centre lies half a unit below the middle, measured along the
        // tilted up direction. Its upper face then passes through the middle at any slope.
        var hill = PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(new(60, 1, 60), middle - tilt * Vector3.Up / 2, tilt, ZLayerUtils.LAYER_BLOCK, ZLayerUtils.LAYER_BLOCK, false);
        try
        {
            var pet = ZEntityCreator.CreateEntity(EntityUuid.OfEntity(EEntityType.EntPet, 1), EEntityType.EntPet, baseId: Fox)!;
            pet.SetAttr(EAttrType.AttrSummonerId, owner.Uuid);
            pet.SetAttr(EAttrType.AttrTopSummonerId, owner.Uuid);
            pet.SetAttr(EAttrType.AttrOffset, new Vector3(1, 0, -0.4f));
            Assert.True(ZEntityMgr.Instance.AddEntity(pet));
            for (var frame = 0; frame < 300; frame++)
            {
                // Frames of 0.02 at a speed of 4 on a radius of 6 turn the owner by about 0.013
                // radians each. The 300 frames make 24 units, nearly two thirds of the circle.
                var (sin, cos) = MathF.SinCos(frame * 0.02f * 4 / radius);
                owner.SetLocalAttrVirtualPos(middle + tilt * new Vector3(radius * sin, 0, radius * cos));
                // He looks along the tangent of the circle: at frame 0 he stands at +Z and
                // Atan2(1, 0) turns him by 90 degrees, towards +X.
                owner.SetLocalAttrVirtualRot(Quaternion.Euler(0, MathF.Atan2(cos, -sin) * Mathf.Rad2Deg, 0));
                stage.Frames(1);
                // The first 50 frames, a second of the owner's walk, are left for the fox to get
                // going.
                if (frame < 50)
                    continue;
                var feet = pet.GetAttrGoPosition();
                // The search starts 2 above the feet, so it also finds the ground if the fox has
                // sunk into it.
                Assert.True(ZPhysics.IsPointOnGround(feet + Vector3.Up * 2, 6, out var ground, false));
                Assert.InRange(feet.Y - ground.Point.Y, -0.05f, 0.05f);
                Assert.InRange((feet - owner.GetLocalAttrVirtualPos()).Length, 0.8f, 3);
            }
        }
        finally
        {
            // The box hangs on the default static body, which others share, so it has to go even
            // when a check fails.
            hill!.Remove();
        }
    }

    static void Call()
    {
        PlayerInputController.Instance.Attack(CallSlot, true);
        PlayerInputController.Instance.Attack(CallSlot, false);
    }
}
