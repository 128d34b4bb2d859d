export interface RealmData {
  name: string;
}
