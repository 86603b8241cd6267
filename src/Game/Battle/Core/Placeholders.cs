namespace Quillmark;

// Names that fields need before their classes are here. Whoever lands the real class deletes its line.

// battle-a
public class PlayerLvExpInfo;
public class HuntGroup;
public class MonsterGroup;
public class ToRebornArgs;
public class UnitData;
public class UnitGEData;
public class BattleGains;
public class BattleEvent;

// battle-b
public class BattleUnit;
public class Protagonist;
public class AutoAttack;
public class Projectile;
public class Particle;
public class SMEffect;
public class AStarFindPath;
public class BattleGainData;
public class Card;
