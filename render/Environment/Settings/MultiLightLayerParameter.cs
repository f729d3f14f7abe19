namespace Halvor.Rendering;

/// <summary>Which lamps shine: those of the scene, of a played scene or of a virtual one.</summary>
public sealed class MultiLightLayerParameter(MultiLightLayer value, bool overrideState = false) : VolumeParameter<MultiLightLayer>(value, overrideState);
