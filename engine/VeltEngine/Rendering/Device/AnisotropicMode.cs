/*
 * Names the choices for anisotropic filtering; RenderQuality starts with PerTexture.
 */
namespace VeltEngine;

public enum AnisotropicMode { Off = 0, PerTexture = 1, ForcedOn = 2 }
