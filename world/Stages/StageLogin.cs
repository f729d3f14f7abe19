namespace Orvex;

public sealed class StageLogin() : StageWithCamera(EStageType.Login);
