namespace Orvex.ZGame;

/// <summary>The same for bodies of the crowd: the leader's hand lies in the middle between both, and the other one holds it.</summary>
public sealed class ECSHandInHandModelComp : HandInHandModelCompBase
{
    public override void LateUpdate(float deltaTime)
    {
        if (setVaild())
            Reach(isInvited ? ecsCalculateIkPos(Model, otherModel_!) : otherModel_!.HandInHandModelComp!.PalmPos);
    }

    static Vector3 ecsCalculateIkPos(ZModel invitedModel, ZModel otherModel)
    {
        if (invitedModel.ModelGoComp is not { } leader || otherModel.ModelGoComp is not { } led)
            return default;
        return Vector3.Lerp(led.Position, leader.Position, 0.5f) + Vector3.Up * (led.Height * 0.5f);
    }
}
