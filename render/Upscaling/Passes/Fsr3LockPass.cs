using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

/// <summary>Finds lines thinner than a pixel. They are there in some frames only, and have to be held on to.</summary>
sealed class Fsr3LockPass : Fsr3Pipeline
{
    public Fsr3LockPass(in Fsr3.ContextDescription contextDescription, Fsr3Resources resources, ComputeBuffer constants) : base(contextDescription, resources, constants) =>
        LoadComputeShader("FSR3/ffx_fsr3upscaler_lock_pass");

    public override void ScheduleDispatch(CommandList commandList, Fsr3.DispatchDescription dispatchDescription, int frameIndex, int dispatchX, int dispatchY)
    {
        Bind(commandList, SrvLockInputLuma, new(UavLockInputLuma));
        BindRequired(commandList, SrvLockInputCustom, dispatchDescription.LockInputCustom, nameof(dispatchDescription.LockInputCustom));
        Run(commandList, dispatchX, dispatchY);
    }
}
