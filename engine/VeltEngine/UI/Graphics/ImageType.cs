/*
 * Selects the mesh that Image builds; Simple is its default.
 */
namespace VeltEngine.UI;

public enum ImageType { Simple = 0, Sliced = 1, Tiled = 2, Filled = 3 }
