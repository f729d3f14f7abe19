namespace Halvor.Rendering;

/// <summary>How a reflection is laid over the others; also the pass that draws it.</summary>
public enum LensFlareBlend { Additive, Screen, Premultiply, Lerp }
