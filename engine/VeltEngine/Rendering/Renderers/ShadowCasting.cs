/*
 * Chooses how a Renderer takes part in shadows; renderers start with On.
 */
namespace VeltEngine;

public enum ShadowCasting { Off = 0, On = 1, TwoSided = 2, ShadowsOnly = 3 }
