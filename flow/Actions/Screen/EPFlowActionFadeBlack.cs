using Orvex;

namespace Weftwright.Logic;

/// <summary>Turns the screen black for a moment.</summary>
public partial class EPFlowActionFadeBlack
{
    const float Length = 0.5f;

    float timer;
    bool isBlack;

    public override void OnEnter()
    {
        base.OnEnter();
        timer = 0;
        isBlack = true;
        CallLuaBridge.SetBlackMaskIn(true);
    }

    public override void OnTick(float deltaTime)
    {
        timer += deltaTime;
        if (timer <= Length)
            return;
        FadeOut();
        SetToFinish();
    }

    // It may be cut off early, as when it is the effect of something.
    public override void OnLeave()
    {
        base.OnLeave();
        FadeOut();
    }

    void FadeOut()
    {
        if (isBlack)
            CallLuaBridge.SetBlackMaskOut();
        isBlack = false;
    }
}
