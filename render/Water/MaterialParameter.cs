/*
 * Lets a volume carry a material, which may be null.
 */
namespace Halvor.Rendering;

public sealed class MaterialParameter(Material? value, bool overrideState = false) : VolumeParameter<Material?>(value, overrideState);
