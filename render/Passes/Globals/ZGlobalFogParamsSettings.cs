/*
 * Holds three vectors and three colours for fog, which ZGlobalParamsPass.UpdateFogParams sends to
 * the shaders unchanged.
 */
namespace Halvor.Rendering;

[Serializable]
public sealed class ZGlobalFogParamsSettings
{
    public Vector4 exponentialFogParameters = new(0, 0.2f, 0, 1), exponentialFogParameters2 = new(0, 0.2f, 0, 1), exponentialFogParameters3 = new(0, 1, 1, 100);
    public Color exponentialFogColorParameter = Color.White, directionalInscatteringColor = new(1, 1, 1, 4), mieScatteringColor = new(1, 1, 1, 0.5f);
}
