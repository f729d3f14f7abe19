using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What was asked for last, so that the same can be asked for in every frame.</summary>
struct LastAnimation
{
    Vector2 param_;

    public EAnimBase State { get; private set; }

    /// <summary>False if it plays already and need not begin at a certain place.</summary>
    public bool Take(EAnimBase state, in Vector2 param, float normalizedTime = 0)
    {
        if (!(normalizedTime >= 0) && state == State && Mathf.Approximately(param.X, param_.X) && Mathf.Approximately(param.Y, param_.Y))
            return false;
        (State, param_) = (state, param);
        return true;
    }
}
