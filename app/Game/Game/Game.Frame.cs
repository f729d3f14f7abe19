using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.Core;

partial class Game
{
    double beforeFrameTime_;

    public void Update(float deltaTime)
    {
        if (IsFinished)
            drivers_.Update(deltaTime);
        else
        {
            initializer_.Update();
            // The first scene already has ground.
            MeshCookFactory.Instance.LateUpdate(deltaTime);
        }
    }

    public void PostUpdate(float deltaTime) => drivers_.PostUpdate(deltaTime);

    public void LateUpdate(float deltaTime) => drivers_.LateUpdate(deltaTime);

    /// <summary>Timers follow the real time: the first step brings them all that passed since the program started.</summary>
    public void FixedUpdate(float deltaTime)
    {
        var milliseconds = (ulong)((Time.RealtimeSinceStartupDouble - beforeFrameTime_) * 1000);
        Timer!.Update(milliseconds);
        // The rest of a millisecond counts next time, or timers would be late by more and more.
        beforeFrameTime_ += milliseconds / 1000d;
        drivers_.FixedUpdate(deltaTime);
    }
}
