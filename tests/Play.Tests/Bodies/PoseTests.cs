using Orvex;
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
        Assert.Equal(-Slope, apart.Y / apart.X, 0.05f);

        var other = ZEntityMgr.Instance.GetEntity(elder)!;
        StandAt(other.GetLocalAttrVirtualPos() + other.GetLocalAttrVirtualRot() * Quaternion.Euler(0, 60, 0) * new Vector3(0, 0.5f, 3));
        var (head, body) = (BoneOf(other, "Head_J"), other.Model!.ModelGoComp!);
        var way = stage.Me.Model!.GetHeadPosition() - head.Position;
        Assert.InRange(Vector3.Angle(head.Rotation * Vector3.Forward, way), 0, 0.7f * Vector3.Angle(body.Forward, way));
    }

    void StandAt(Vector3 place)
    {
        stage.Account!.Teleport(new(place.X, place.Y, place.Z, 0));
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
