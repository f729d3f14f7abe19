namespace Orvex.ZGame;

/// <summary>Hears by how much the hips sank for the feet.</summary>
public delegate void BodyIKAction(float footOffset);
