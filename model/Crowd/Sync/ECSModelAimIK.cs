namespace Orvex.ZGame;

/// <param name="affectWeight0">of the first four bones that turn along</param>
/// <param name="affectWeight1">of the next four</param>
public readonly record struct ECSModelAimIK(Vector3 aimPosition, float weight, Vector4 affectWeight0, Vector4 affectWeight1);
