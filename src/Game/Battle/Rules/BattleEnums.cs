namespace Quillmark;

// Enums that all parts of a battle share. Scripts and tables use their numbers.

public enum BattleMode
{
    Normal = 0,
    Hard = 1,
    Hero = 2,
    Adventure = 3,
    ClimbTower = 4,
    DamageLadder = 5,
    Hunt = 6,
    PeakHard = 7,
    PeakHero = 8,
    GuildHunt = 9,
    SkyPVE = 10,
    SkyPVP = 11,
    WorldPVE = 12,
    WorldPVP = 13,
    GuardWall = 14,
    Guild = 15,
    GodTower = 16,
    AdventurePVP = 17,
}

[Flags]
public enum DamageType
{
    None = 0,
    Physics = 1,
    Magic = 2,
    Direct = 4,
    Real = 8,
    All = 15,
}

[Flags]
public enum DamageSource
{
    None = 0,
    Attack = 1,
    Skill = 2,
    Buff = 4,
    System = 8,
    All = 15,
}

[Flags]
public enum DamageTag
{
    None = 0,
    Near = 1,
    Far = 2,
    Bullet = 4,
    Range = 8,
    All = 15,
}

[Flags]
public enum BuffTag
{
    None = 0,
    Positive = 1,
    Negative = 2,
    Neutral = 4,
    All = 7,
}

public enum UnitType
{
    Unit = 1,
    Building = 2,

    // Names that external scripts use.
    unit = Unit, building = Building,
}

public enum AttackType
{
    None = 0,
    Melee = 1,
    Ranged = 2,
}

public enum UnitState
{
    Come = 0,
    Idle = 1,
    Move = 2,
    Attack = 3,
    Conjure = 4,
    Stun = 5,
    Dead = 6,
    Win = 7,
}

/// <summary>The shape in which the area of a card or a skill is shown and measured.</summary>
public enum MarkerType
{
    Direction = 1,
    Circle = 2,
    None = 3,
    WallForward = 4,
    Sector = 5,
    Horizontal = 6,
    Vertical = 7,
}

/// <summary>Where something can be attached to a model.</summary>
public enum SocketName
{
    Root = 0,
    Top = 1,
    Mid = 2,
    Feet = 3,
    Chest = 4,
    Head = 5,
    Weapon = 6,
    Hand = 7,
}
