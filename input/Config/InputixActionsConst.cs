/*
 * Names the numbers of the device library's actions as compile-time constants. The numbers are the
 * contract: scripts use them directly, so a name may change more easily than its value. Being
 * constants, they are also built into the code that uses them, and another assembly keeps the old
 * value until it is compiled again.
 */
namespace Orvex.ZInput;

/// <summary>Actions of the device library itself: what gamepads do to the pointer, and those that scripts know by these numbers.</summary>
public static class InputixActionsConst
{
    /// <summary>
    /// Values rise through the list without repeats, but with gaps such as 2, 12 and 18, so do not
    /// loop over the range as if each number had a name. Some series can be counted through, such
    /// as ExpressionUse1 to ExpressionUse8 at 124 to 131. Others cannot: Skill1 to Skill3 are 9 to
    /// 11, but Skill4 is 109. Related actions can lie far apart too, as Move_Right is 0 and
    /// Move_Left is 58.
    /// </summary>
    public const int
        Move_Right = 0, Move_Forward = 1, SwitchWalk = 3, Jump = 4, Dash_K = 5, Resonance1 = 6, Resonance2 = 7, ComAttack = 8, Skill1 = 9, Skill2 = 10,
        Skill3 = 11, ChangeWeapon = 13, QuickUse1 = 14, QuickUse2 = 15, QuickUse3 = 16, QuickUse4 = 17, LockTarget_M = 19, CancelMulAct = 21,
        UseQuestItem = 22, ClipDown = 23, HideUI = 24, EnableMap = 25, Quest = 26, Chat = 27, Role = 28, Photograph = 29, Backpack = 30, Team = 33,
        Season = 35, ExitDungeon = 36, TrackQuest = 37, ExitUI = 39, Interact = 40, Zoom = 41, MouseVisible = 49, Rotation_Horizontal = 55,
        Rotation_Vertical = 56, Dash_M = 57, Move_Left = 58, Move_Back = 59, Move_H = 60, Move_V = 61, NavigateInteraction = 62, Shop = 63,
        TalentView = 64, TalentSkill_1 = 65, TalentSkill_2 = 66, Insight = 67, MouseX = 68, MouseY = 69, MouseLeftButton = 70, MouseRightButton = 71,
        MouseWheel = 72, MouseMiddleButton = 73, MouseExtraButton1 = 74, MouseExtraButton2 = 75, UIHorizontal = 76, UIVertical = 77, UISubmit = 78,
        UICancel = 79, QuickItemUsage = 80, HomeInteractive = 81, aoyiSkill = 82, UltimateSkill = 83, SpecialSkill = 84, SupportSkill1 = 85,
        SupportSkill2 = 86, SkillExtra = 87, ExtraSkillSlot = 88, Fishing = 89, Trade_Center = 90, Left_Control = 91, LockTarget_K = 94,
        CutsceneQTE = 95, TakePhoto = 96, PhotoViewShowHide = 97, CameraMoveUp = 99, CameraMoveDown = 100, CameraMoveRight = 101, CameraMoveLeft = 102,
        PhotoPlayerMoveShield = 103, CameraLensMove_Forward = 105, CameraLensMove_Right = 106, CameraLensMove_Left = 107, CameraLensMove_Back = 108,
        Skill4 = 109, RecommendEvent = 110, Mounts = 111, TakePhotoZoom = 112, TakeMedicineLeft = 113, TakeMedicineRight = 114, TeamVoice = 115,
        ShortcutMenu = 116, TipsAgree = 117, TipsRefuse = 118, OpenChat = 119, SceneLine = 120, AutoBattle = 121, HelpView = 122, ExpressionFast = 123,
        ExpressionUse1 = 124, ExpressionUse2 = 125, ExpressionUse3 = 126, ExpressionUse4 = 127, ExpressionUse5 = 128, ExpressionUse6 = 129,
        ExpressionUse7 = 130, ExpressionUse8 = 131, ExpressionSetting = 132, ExpressionPageSwitch = 133, UnionView = 134, SkillView = 135,
        EquipView = 136, RoleViewDetail = 138, FishingLevel = 139, FishingStudy = 140, FishingBait = 141, FishingRod = 142, FishingClick = 143,
        FishingGuide = 144, FishingSetting = 145, FishingPlayerDetail = 146, PhotoPcLeftViewShow = 147, PhotoPcRightViewShow = 148, HomeEditor = 149,
        AutoRun = 150, PathFinding = 153, Confirm = 157, Cancel = 158, TrackUITurnLeft = 159, TrackUITurnRight = 160, InputChannelUp = 161,
        InputChannelDown = 162, ChatChannelUp = 163, ChatChannelDown = 164;
}
