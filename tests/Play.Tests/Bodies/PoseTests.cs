/*
 * Checks feet on uneven ground and a head that turns to the player, with a server that moves the
 * player by teleport. StandAt brings the player to a place, waits for player and elder to be
 * loaded and then gives the pose two seconds to settle. The steps lie in another scene, where that
 * test does its own waiting. BoneOf binds a bone and lets a frame pass, so its place can be read
 * at once.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Bodies;

/// <summary>What bodies do besides their clips.</summary>
[Collection(nameof(RunningGame))]
public sealed class PoseTests : IDisposable
{
    /// <summary>The ground falls by so much from west to east.</summary>
    const float Slope = 0.2f;

    static readonly Vector3 hillside = new(393, 48.7f, 439);
    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    readonly Stage stage = new Stage(withServer: true).Player();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Feet_stand_on_the_hillside_and_the_elder_turns_his_head_to_the_player()
    {
        StandAt(hillside);
        var (left, right) = (BoneOf(stage.Me, "L_Foot_J"), BoneOf(stage.Me, "R_Foot_J"));
        var apart = right.Position - left.Position;
        // The player faces north, so his feet are apart from west to east: with the right foot 0.3
        // further east, it must be about 0.06 lower.
        Assert.Equal(-Slope, apart.Y / apart.X, 0.05f);

        var other = ZEntityMgr.Instance.GetEntity(elder)!;
        // Three units from the elder and 60 degrees to the side of where he faces, so that he has
        // to turn his head to look.
        StandAt(other.GetLocalAttrVirtualPos() + other.GetLocalAttrVirtualRot() * Quaternion.Euler(0, 60, 0) * new Vector3(0, 0.5f, 3));
        var (head, body) = (BoneOf(other, "Head_J"), other.Model!.ModelGoComp!);
        var way = stage.Me.Model!.GetHeadPosition() - head.Position;
        // The head must have taken over at least 30 percent of the turn: if the body faces 60
        // degrees away from the player, the head may be 42 away at most.
        Assert.InRange(Vector3.Angle(head.Rotation * Vector3.Forward, way), 0, 0.7f * Vector3.Angle(body.Forward, way));
    }

    [Fact]
    public void Feet_stand_on_the_steps_of_the_pass()
    {
        const int pass = 102;
        const float ankle = 0.085f;
        stage.Account!.Order(pass, 1);
        stage.Until(() => SceneMgr.Instance.SceneId == pass && stage.Account.IsInScene && !SceneSwitchController.Instance.IsRunning);
        Vector3 lowest = new(584, 226, 556), way = new(0.575f, 0.4f, 0.818f);
        for (var i = 0; i < 8; i++)
        {
            // Eight places from 20 to 27.49 along the stairs, each with the player turned by
            // another 45 degrees: at i = 2 he is 22.14 along and faces 90. So the feet meet the
            // edges of the steps in different ways.
            var place = lowest + way * (20 + 1.07f * i);
            stage.Account.Teleport(new(place.X, place.Y + 0.4f, place.Z, i * 45));
            stage.Until(() => (stage.Me.GetLocalAttrVirtualPos() - place).Length < 0.5f && stage.Me.Model!.Loaded);
            stage.Pass(1.5f);
            foreach (var foot in new[] { BoneOf(stage.Me, "L_Foot_J").Position, BoneOf(stage.Me, "R_Foot_J").Position })
            {
                // The ray starts 0.5 above the foot and is 1 long, so it finds a step up to 0.5
                // above or below the foot.
                Assert.True(ZPhysics.CheckCollideRayCast(foot + Vector3.Up * 0.5f, Vector3.Down, ZLayerUtils.LAYER_MASK_FOOTING, 1, out var step));
                Assert.Equal(ankle, foot.Y - step.Point.Y, 0.02f);
            }
        }
    }

    void StandAt(Vector3 place)
    {
        stage.Account!.Teleport(new(place.X, place.Y, place.Z, 0));
        // The elder must be there as well, since the first test looks him up right after the first
        // call.
        stage.Until(() => (stage.Me.GetLocalAttrVirtualPos() - place).Length < 1 && stage.Me.Model!.Loaded && ZEntityMgr.Instance.GetEntity(elder) is { EntityState: EEntityState.ERunning, Model.Loaded: true });
        stage.Pass(2);
    }

    BoneTransformBinder BoneOf(ZEntity entity, string name)
    {
        BoneTransformBinder bone = default;
        Assert.True(entity.Model!.ModelGoComp!.TryBindTransform(name, ref bone));
        stage.Frames(1);
        return bone;
    }
}
