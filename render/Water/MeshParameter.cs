/*
 * Lets a volume carry a mesh, which may be null.
 */
namespace Halvor.Rendering;

public sealed class MeshParameter(Mesh? value, bool overrideState = false) : VolumeParameter<Mesh?>(value, overrideState);
