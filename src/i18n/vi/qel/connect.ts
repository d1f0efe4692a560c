export { connect } from '../../en/qel/connect';
