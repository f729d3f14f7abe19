namespace VeltEngine;

public struct BoneWeight { public float Weight0, Weight1, Weight2, Weight3; public int Bone0, Bone1, Bone2, Bone3; }
