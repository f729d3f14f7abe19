/*
 * Turns the names of the shaders' textures and constant buffers into numbers once, so that the
 * passes bind by number and need no strings while drawing. The prefix tells how a slot is used:
 * Srv for reading, Uav for writing, Cb for constants. Each string has to be the name the shader
 * itself declares, or the binding does not reach it.
 */
using static VeltEngine.Shader;

namespace FidelityFX;

/// <summary>By which names the shaders know what they read and write.</summary>
public static class Fsr3ShaderIDs
{
    /// <summary>
    /// Reading and writing one texture takes two slots with separate ids, so what one pass writes
    /// under rw_dilated_motion_vectors has to be bound again under r_dilated_motion_vectors for
    /// another to read it.
    /// </summary>
    internal static readonly int SrvInputColor = PropertyId("r_input_color_jittered"), SrvInputMotionMask = PropertyId("r_input_motion_mask"), SrvOpaqueOnly = PropertyId("r_input_opaque_only"),
        SrvInputMotionVectors = PropertyId("r_input_motion_vectors"), SrvInputDepth = PropertyId("r_input_depth"), SrvInputPreDepth = PropertyId("r_input_pre_depth"),
        SrvInputExposure = PropertyId("r_input_exposure"), SrvAutoExposure = PropertyId("r_auto_exposure"), SrvReactiveMask = PropertyId("r_reactive_mask"),
        SrvTransparencyAndCompositionMask = PropertyId("r_transparency_and_composition_mask"), SrvReconstructedPrevNearestDepth = PropertyId("r_reconstructed_previous_nearest_depth"),
        SrvDilatedMotionVectors = PropertyId("r_dilated_motion_vectors"), SrvPrevDilatedMotionVectors = PropertyId("r_previous_dilated_motion_vectors"), SrvDilatedDepth = PropertyId("r_dilated_depth"),
        SrvInternalUpscaled = PropertyId("r_internal_upscaled_color"), SrvLockStatus = PropertyId("r_lock_status"), SrvLockInputLuma = PropertyId("r_lock_input_luma"),
        SrvLockInputCustom = PropertyId("r_lock_input_custom"), SrvPreparedInputColor = PropertyId("r_prepared_input_color"), SrvLumaHistory = PropertyId("r_luma_history"),
        SrvRcasInput = PropertyId("r_rcas_input"), SrvLanczosLut = PropertyId("r_lanczos_lut"), SrvSceneLuminanceMips = PropertyId("r_imgMips"),
        SrvUpscaleMaximumBiasLut = PropertyId("r_upsample_maximum_bias_lut"), SrvDilatedReactiveMasks = PropertyId("r_dilated_reactive_masks"),
        SrvPrevColorPreAlpha = PropertyId("r_input_prev_color_pre_alpha"), SrvPrevColorPostAlpha = PropertyId("r_input_prev_color_post_alpha");

    /// <summary>
    /// Such an id can also name a texture: Fsr3LockPass makes a RenderTargetId of UavLockInputLuma
    /// and binds that for reading under SrvLockInputLuma.
    /// </summary>
    internal static readonly int UavReconstructedPrevNearestDepth = PropertyId("rw_reconstructed_previous_nearest_depth"), UavDilatedMotionVectors = PropertyId("rw_dilated_motion_vectors"),
        UavDilatedDepth = PropertyId("rw_dilated_depth"), UavInternalUpscaled = PropertyId("rw_internal_upscaled_color"), UavLockStatus = PropertyId("rw_lock_status"),
        UavLockInputLuma = PropertyId("rw_lock_input_luma"), UavNewLocks = PropertyId("rw_new_locks"), UavPreparedInputColor = PropertyId("rw_prepared_input_color"),
        UavLumaHistory = PropertyId("rw_luma_history"), UavUpscaledOutput = PropertyId("rw_upscaled_output"), UavExposureMipLumaChange = PropertyId("rw_img_mip_shading_change"),
        UavExposureMip5 = PropertyId("rw_img_mip_5"), UavDilatedReactiveMasks = PropertyId("rw_dilated_reactive_masks"), UavAutoExposure = PropertyId("rw_auto_exposure"),
        UavSpdAtomicCount = PropertyId("rw_spd_global_atomic"), UavAutoComposition = PropertyId("rw_output_autocomposition"), UavPrevColorPreAlpha = PropertyId("rw_output_prev_color_pre_alpha"),
        UavPrevColorPostAlpha = PropertyId("rw_output_prev_color_post_alpha");

    /// <summary>
    /// Two passes write here: Fsr3GenerateReactivePass to the caller's OutReactive, and
    /// Fsr3TcrAutogeneratePass to Resources.AutoReactive.
    /// </summary>
    public static readonly int UavAutoReactive = PropertyId("rw_output_autoreactive");

    /// <summary>
    /// CbGenReactive serves two passes, each of which sets its own buffer under it before it
    /// dispatches. CbFsr3 is set by Fsr3Pipeline.Run for passes that have common constants.
    /// </summary>
    internal static readonly int CbFsr3 = PropertyId("cbFSR3Upscaler"), CbSpd = PropertyId("cbSPD"), CbRcas = PropertyId("cbRCAS"), CbGenReactive = PropertyId("cbGenerateReactive");
}
