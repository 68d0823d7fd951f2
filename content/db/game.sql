-- The tables of the database "db/game.db", which the scripts read row by row

-- Tips on the loading screen, for players of these levels. A tip with more weight is shown more often, and stays for "time" seconds.
create table tips (
  lvMin integer not null default 1,
  lvMax integer not null default 60,
  weight integer not null default 10,
  time integer not null default 5,
  en text not null,
  zh_cn text not null
);
insert into tips (en, zh_cn) values (
  'Shields to the front, bows to the back. Most battles are won before they begin.',
  '盾在前，弓在后。多数战斗在开始之前就已分出胜负。');
insert into tips (en, zh_cn) values (
  'Shooters beat assault, assault beats defence, defence beats raiders, and raiders beat shooters.',
  '射击克突击，突击克防御，防御克奇袭，奇袭克射击。');
insert into tips (en, zh_cn) values (
  'Two weapons that belong together unlock one more skill.',
  '两件相配的武器会一起唤醒新的技能。');
insert into tips (en, zh_cn) values (
  'Each hero has a skill of his own. Under “Heroes” in the city you choose who leads the army.',
  '每位英雄都有独门技能。在城中的“英雄”里，你可以换人领军。');
insert into tips (en, zh_cn) values (
  'A hero gathers strength with every blow that falls, on either side.',
  '战场上的每一次受伤，无论敌我，都会让英雄积蓄力量。');
insert into tips (en, zh_cn) values (
  'High spirits strike harder and march faster.',
  '士气越高，攻击越强，步伐越快。');
insert into tips (en, zh_cn) values (
  'Riders hurt everybody in their path: the longer the charge, the better.',
  '骑兵会撞伤沿途的所有敌人。路越长越好。');
insert into tips (en, zh_cn) values (
  'Pennon Riders go straight for archers and casters. Keep a shield near yours.',
  '飞旗轻骑专找射手和法师。给自己的留一面盾牌吧。');
insert into tips (en, zh_cn) values (
  'The Spring Sisters heal those around them. Do not leave them alone in the last rank.',
  '清泉姐妹治疗身边的友军，别把她们孤零零地留在最后一排。');
insert into tips (en, zh_cn) values (
  'Wallbearers can make the enemies around turn on them. That is what the shield is for.',
  '持盾枪阵能让周围的敌人都来攻击自己。盾牌就是干这个的。');
insert into tips (en, zh_cn) values (
  'Do not stop halfway with a Redhorn. They get angry.',
  '对付赤角战团，千万别打到一半就停手。他们会发怒的。');
insert into tips (en, zh_cn) values (
  'The stones that the Stone Callers wake soon go back to sleep.',
  '唤石者唤醒的石像，过不了多久又会睡去。');
insert into tips (lvMin, en, zh_cn) values (5,
  'Training costs more with every level. Ten good corps are cheaper than a perfect one.',
  '等级越高，训练越贵。十支好军团比一支完美的军团便宜。');
insert into tips (lvMin, en, zh_cn) values (5,
  'The Gilded Blades polish their armour for an hour every day. Nobody has dared to ask why.',
  '鎏金剑卫每天擦一个小时盔甲。没人敢问为什么。');
insert into tips (en, zh_cn) values (
  'What a skill does is told in percent of its soldier''s attack.',
  '技能的伤害以士兵攻击的百分比计算。');
insert into tips (en, zh_cn) values (
  'Leaders gain twice as much from every heal.',
  '队长受到的治疗效果加倍。');

-- Experience that a corps needs for each next level, starting with level 1
create table levels (corps integer not null);
insert into levels values
  (40), (100), (160), (230), (300), (380), (460), (540), (620), (710), (800), (890),
  (990), (1080), (1180), (1280), (1380), (1480), (1590), (1690), (1800), (1910), (2010), (2120),
  (2240), (2350), (2460), (2580), (2690), (2810), (2930), (3040), (3160), (3280), (3410), (3530),
  (3650), (3770), (3900), (4020), (4150), (4280), (4400), (4530), (4660), (4790), (4920), (5050),
  (5190), (5320), (5450), (5590), (5720), (5860), (5990), (6130), (6260), (6400), (6540), (6680);
