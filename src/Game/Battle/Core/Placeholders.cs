namespace Quillmark;

// Whoever lands the real class deletes its line here.

public class DropGroup;
public class NormalBattleInfo;
public class PlayerLvExpInfo;
public class HuntGroup;
public class UnitData;
