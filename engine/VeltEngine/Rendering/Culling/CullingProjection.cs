/*
 * Tells two kinds of projection apart; a default value is Unknown.
 */
namespace VeltEngine;

public enum CullingProjection { Unknown, Orthographic, Perspective }
