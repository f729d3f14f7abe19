/*
 * Names the kinds of captured picture that ZImposterBakePass.GetAtlasRT looks up.
 */
namespace Halvor.Rendering;

public enum AtlasType { Albedo, Normal, Emissive, Merge }
