namespace Orvex.ZGame;

partial class CameraManager
{
    /// <summary>What the camera does when a fight with a boss begins, and when it ends.</summary>
    public struct CameraFightParamsData
    {
        public float EnterBossFightingZoomTime, EnterBossFightingZoom;
        public float EnterBossFightingOffsetYSpeed, EnterBossFightingOffsetYValue, ExitBossFightingOffsetYValue;
        public float EnterBossFightingAimOffsetYSpeed, EnterBossFightingAimOffsetYValue, ExitBossFightingAimOffsetYValue;
        public float EnterBossFightingTCMCPD, EnterBossFightingTCMYRecenter;
        public bool DisableTargetCamera, DisableShinCamera;
    }
}
