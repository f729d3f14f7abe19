namespace Halvor.Rendering;

/// <summary>Which of the built-in grains.</summary>
public sealed class FilmGrainTypeParameter(FilmGrainType v, bool overridden = false) : VolumeParameter<FilmGrainType>(v, overridden);
